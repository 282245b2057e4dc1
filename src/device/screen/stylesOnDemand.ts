// Only the browser's version does something: it makes a style only when it is first read. On a
// phone, a style costs nothing until it is drawn.
export {};
