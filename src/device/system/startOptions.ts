/**
 * Fixed choices for a phone: the start-up pauses, without a gallery.
 */
export const startOptions = { waits: true, gallery: null as string | null };
