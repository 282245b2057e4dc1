import nacl from 'tweetnacl';

/*
 * Encryption between the app and this backend; "sealed" means encrypted. Every local installation
 * has the same keys, so they protect nothing. They only let the app use its real encryption.
 */
const SERVER_SECRET_KEY = new Uint8Array(32).fill(1);
const APP_PUBLIC_KEY = nacl.box.keyPair.fromSecretKey(new Uint8Array(32).fill(2)).publicKey;

const toText = (bytes: Uint8Array) =>
  Buffer.from(bytes).toString('base64').replaceAll('+', '-').replaceAll('/', '_');

const toBytes = (text: unknown) => new Uint8Array(Buffer.from(String(text), 'base64url'));

/** Encrypts a value for the app. */
export function seal(value: unknown): string {
  const pair = nacl.box.keyPair();
  const nonce = nacl.randomBytes(nacl.box.nonceLength);
  const message = new Uint8Array(Buffer.from(JSON.stringify(value), 'utf8'));
  const box = nacl.box(message, nonce, APP_PUBLIC_KEY, pair.secretKey);
  return JSON.stringify({ c: toText(box), e: toText(pair.publicKey), n: toText(nonce) });
}

/** Decrypts what the app has sealed. */
export function open(envelope: string): unknown {
  const { c, e, n } = JSON.parse(envelope);
  const message = nacl.box.open(toBytes(c), toBytes(n), toBytes(e), SERVER_SECRET_KEY);
  if (!message) throw new Error('The envelope was not sealed for this server.');
  return JSON.parse(Buffer.from(message).toString('utf8'));
}

/** Whether the bodies and the successful answers of a path are sealed. */
export function isSealed(path: string): boolean {
  return /^\/(login|account|friends|prediction|quiz)\/|^\/vote\/(?!ping$)/.test(path);
}
