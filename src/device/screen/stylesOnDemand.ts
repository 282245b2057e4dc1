// Nothing to do on a phone: there a style costs nothing until it is drawn.
export {};
