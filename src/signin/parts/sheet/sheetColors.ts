/** The colours of the sheets for the sign-in, a guardian's approval and the introduction. */
export const sheetColors = {
  paper: '#FFF0D2',
  ink: '#282623',
  soft: '#78736E',
  line: 'rgba(40, 38, 35, 0.32)',
  frame: 'rgba(40, 38, 35, 0.16)',
  error: '#EB6937',
  errorTint: 'rgba(235, 105, 55, 0.08)',
};
