export interface Photos {
  /** Saves a picture to the viewer's photos. Returns whether it did. */
  save(address: string, name: string): Promise<boolean>;
}
