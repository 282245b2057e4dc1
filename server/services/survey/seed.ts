const question = (id: string, type: 'EMOTION' | 'BOOL', values: (string | number)[]) => ({
  id,
  type,
  copyvar: `s12_${id}`,
  alternatives: values.map((value, index) => ({ copyvar: `s12_${id}_${index + 1}`, value })),
});

/**
 * A survey has only the keys of its texts (`copyvar`). The texts are under `survey` in
 * `server/texts/help.ts`, and in English in `server/texts/english/help.ts`.
 */
export const surveys = [
  {
    id: '12',
    questions: [
      question('q1', 'EMOTION', [1, 2, 3, 4, 5, 6]),
      question('q2', 'BOOL', [0, 1]),
      question('q3', 'EMOTION', ['a', 'b', 'c', 'd']),
    ],
  },
];
