// On a phone a style costs nothing until it is drawn.
export {};
