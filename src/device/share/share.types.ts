export interface Shared {
  title?: string;
  /** For an e-mail. */
  subject?: string;
  message?: string;
  /** A link, or the address of a captured picture. */
  url?: string;
}

/**
 * "copied" if the browser has no share sheet. The text is then on the clipboard, and the viewer
 * must be told so.
 */
export type Outcome = void | 'copied';
