/**
 * For a button beside a field. On a phone, pressing it doesn't take the field's focus anyway, so
 * this is empty.
 */
export const keepsFieldFocused = {};
