/** The browser's back button leaves the page, whatever the page thinks of it. */
export const backButton = { hold: () => () => {} };
