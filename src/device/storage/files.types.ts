/**
 * The app's documents folder. If a file is written to "locales/se_sv.json", the folder "locales" is
 * made if it is missing. A call rejects if its path leads out of the documents folder.
 */
export interface Files {
  exists(path: string): Promise<boolean>;
  read(path: string): Promise<string>;
  /** Replaces the whole file at once: nobody ever reads half of it. */
  write(path: string, content: string | Uint8Array): Promise<void>;
  /** Like `write`, but from the network. A failed download leaves the old file as it was. */
  download(url: string, path: string): Promise<void>;
  /** Downloads a file and returns its bytes, without storing it. */
  fetchBytes(url: string): Promise<Uint8Array>;
  /** In hexadecimal digits. */
  md5(path: string): Promise<string>;
  move(from: string, to: string): Promise<void>;
  /** Does nothing if there is no such file. */
  remove(path: string): Promise<void>;
  /**
   * The file's address for a picture view, or null if there is no file. It is valid only for this
   * run of the app: store the path instead.
   */
  address(path: string): Promise<string | null>;
}
