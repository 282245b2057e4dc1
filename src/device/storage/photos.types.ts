export interface Photos {
  /** Saves the picture at an address among the viewer's own, and tells whether it did. */
  save(address: string, name: string): Promise<boolean>;
}
