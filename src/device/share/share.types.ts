export interface Shared {
  title?: string;
  /** For an e-mail. */
  subject?: string;
  message?: string;
  /** A link, or the address of a captured picture. */
  url?: string;
}

/** "copied" if there is no sheet, and the text is on the clipboard: the viewer must be told. */
export type Outcome = void | 'copied';
