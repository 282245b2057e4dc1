import { textGroup, textsOf } from '@/core/texts/texts';

export interface Entry {
  question: string;
  /** It may have markup, which `FaqText` draws. */
  answer: string;
}

/** The questions of the language file, in their order. */
export function readFaq(): Entry[] {
  const t = textsOf('faq.qna');
  return Object.entries(textGroup('faq.qna'))
    .filter(([key]) => key.includes('_q'))
    .map(([key, question]) => {
      const [id] = key.split('_');
      return { question, answer: t(`${id}_a`, `faq.qna.${id}_a`) };
    });
}
