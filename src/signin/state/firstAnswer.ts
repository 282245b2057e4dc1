/** A call that was repeated after new terms gives the answers of all that waited, its own first. */
export const firstAnswer = <Answer>(answer: Answer | Answer[]): Answer =>
  Array.isArray(answer) ? answer[0] : answer;
