import { useRef, useState } from 'react';

import { useUnsaved } from '@/core/life/unsaved';

const isLetter = (sign = '') => sign.toLowerCase() !== sign.toUpperCase();
const isSmallLetter = (sign = '') => sign !== sign.toUpperCase();

/**
 * Removes the sent text from the beginning of the field. If the viewer has gone on with its last
 * word, such as from "sing" to "singing", everything stays. Otherwise half a word would be left.
 */
function withoutSent(typed: string, sent: string): string {
  if (!typed.startsWith(sent)) return typed;
  const rest = typed.slice(sent.length);
  return isLetter(sent.at(-1)) && isSmallLetter(rest[0]) ? typed : rest;
}

/**
 * The text of a field from which texts are sent. Each stays in the field until it has been
 * accepted. Then only that text is removed, not what was typed meanwhile.
 */
export function useOutgoingText(begin = '') {
  const [text, setText] = useState(begin);
  /**
   * The sent texts that have no answer yet, and that the field still begins with. For example, the
   * viewer sends "Hi", goes on typing, and sends "Hi all". When "Hi" is accepted, it is removed
   * from the field, and from the second text, which becomes " all".
   */
  const onTheirWay = useRef<{ text: string }[]>([]);
  const keep = (isKept: (sent: { text: string }) => boolean) =>
    void (onTheirWay.current = onTheirWay.current.filter(isKept));

  useUnsaved(!!text.trim());

  /**
   * Notes that a text is on its way. Call the returned function when the text was accepted or
   * refused.
   */
  function depart(sentText: string) {
    const sent = { text: sentText };
    onTheirWay.current.push(sent);
    return (isTaken: boolean) => {
      const isInField = onTheirWay.current.includes(sent);
      keep((other) => other !== sent);
      if (!isTaken || !isInField) return;
      keep((other) => other.text.startsWith(sent.text));
      onTheirWay.current.forEach((other) => (other.text = withoutSent(other.text, sent.text)));
      setText((typed) => withoutSent(typed, sent.text));
    };
  }

  return {
    text,
    type(typed: string) {
      // The viewer may delete a sent text, and then type the same words again. The new words must
      // stay when the sent text is accepted. So forget a sent text as soon as the field no longer
      // begins with it.
      keep((sent) => typed.startsWith(sent.text));
      setText(typed);
    },
    depart,
    /**
     * Sends the text of the field with `submit`. Like `submit`, resolves with true if the text was
     * accepted.
     */
    async send(submit: (text: string) => Promise<boolean | undefined>): Promise<boolean> {
      const settle = depart(text);
      const isTaken = !!(await submit(text));
      settle(isTaken);
      return isTaken;
    },
  };
}
