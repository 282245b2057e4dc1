/**
 * The app's documents folder. A path such as "locales/se_sv.json" makes its folders by itself; one
 * that leads out of the folder rejects.
 */
export interface Files {
  exists(path: string): Promise<boolean>;
  read(path: string): Promise<string>;
  /** Replaces the file whole: nobody ever finds half of it. */
  write(path: string, content: string | Uint8Array): Promise<void>;
  /** Like `write`, from the network; a failed download leaves the old file as it was. */
  download(url: string, path: string): Promise<void>;
  /** The digest of its bytes, in hexadecimal digits. */
  md5(path: string): Promise<string>;
  move(from: string, to: string): Promise<void>;
  /** Removing what isn't there is fine. */
  remove(path: string): Promise<void>;
  /**
   * Where a picture view finds the file, or null when there is none. It holds for this run of the
   * app: store the path, not the address.
   */
  address(path: string): Promise<string | null>;
}
