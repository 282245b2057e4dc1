/**
 * Tests whole names, even empty ones, and deletes line breaks without replacement.
 */
export const isGroupName = (text: string): boolean => /^[A-Za-zÅÄÖåäö1-9 &!?+=-]{0,24}$/.test(text);

export const inOneLine = (text: string): string => text.replace(/[\r\n]/g, '');
