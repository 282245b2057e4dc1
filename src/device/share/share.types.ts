export interface Shared {
  title?: string;
  /** For an e-mail. */
  subject?: string;
  message?: string;
  /** A link, or the address of a captured picture. */
  url?: string;
}
