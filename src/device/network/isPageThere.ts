/** The app's code is on the phone, so it is always there. */
export const isPageThere = async (): Promise<boolean> => true;
