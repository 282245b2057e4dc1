import { codeFiles } from '../late/codeFiles.web';

const STORES = ['state', 'keys', 'files'] as const;
type StoreName = (typeof STORES)[number];

let connection: Promise<IDBDatabase> | undefined;
let losses = 0;

/** How often the database was lost since the page was loaded, and had to begin anew. */
export const countLosses = () => losses;

/** Calls `onNew` if there was no database yet. */
const openWith = (factory: IDBFactory, onNew = () => {}): Promise<IDBDatabase> =>
  new Promise((resolve, reject) => {
    const request = factory.open('kvintora', 1);
    request.onupgradeneeded = () => {
      STORES.forEach((name) => request.result.createObjectStore(name));
      onNew();
    };
    request.onsuccess = () => {
      const database = request.result;
      database.onclose = disconnect;
      // A newer version of the app, in another tab, wants to change the database. It can't as long
      // as this tab has the database open.
      database.onversionchange = () => {
        database.close();
        disconnect();
      };
      resolve(database);
    };
    request.onerror = () => reject(request.error);
    request.onblocked = () => reject(new Error('Another tab holds the database.'));
  });

/** The frame must stay in the page: without it, the database would never answer again. */
async function openInFrame(onNew: () => void): Promise<IDBDatabase> {
  const frame = document.createElement('iframe');
  // In the head, nobody sees, hears or reaches the frame, and no layer has to cover it.
  document.head.append(frame);
  try {
    return await openWith(frame.contentWindow!.indexedDB, onNew);
  } catch (error) {
    frame.remove();
    throw error;
  }
}

/**
 * While a page is in the background, an iPhone may end the process that keeps its databases. Until
 * the page is loaded anew, only new frames in it can open a database.
 */
async function open(): Promise<IDBDatabase> {
  try {
    return await openWith(indexedDB);
  } catch (error) {
    if ((error as Error).name !== 'UnknownError') throw error;
    let isNew = false;
    const database = await openInFrame(() => (isNew = true));
    // A private window keeps its database only in the process that has ended. Now just this page
    // knows who is signed in, so it must go on, and store everything again.
    if (isNew) losses += 1;
    // Stored pictures have lost their addresses, so the page must be loaded anew. But never do that
    // before a frame has opened the database: Chrome gives the same error for a damaged one, and the
    // page would restart for ever.
    else codeFiles.replaced.tell();
    return database;
  }
}

export function connect(): Promise<IDBDatabase> {
  connection ??= open().catch((error) => {
    disconnect();
    throw error;
  });
  return connection;
}

function disconnect() {
  connection = undefined;
}

/** Runs `work` in one transaction. Returns the result of the request that `work` returns. */
export async function transact<T>(
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T> | void,
): Promise<T> {
  const database = await connect();
  return new Promise<T>((resolve, reject) => {
    const transaction = database.transaction(name, mode, { durability: 'relaxed' });
    let request: IDBRequest<T> | void;
    transaction.oncomplete = () => resolve((request as IDBRequest<T>)?.result);
    transaction.onabort = () => reject(transaction.error);
    try {
      request = work(transaction.objectStore(name));
    } catch (error) {
      transaction.abort();
      reject(error);
    }
  });
}
