export const isUsername = (text: string): boolean => /^[a-zåäö\d]{2,20}$/i.test(text);
