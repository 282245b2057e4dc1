const STORES = ['state', 'keys', 'files'] as const;
type StoreName = (typeof STORES)[number];

let connection: Promise<IDBDatabase> | undefined;

function connect(): Promise<IDBDatabase> {
  connection ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('kvintora', 1);
    request.onupgradeneeded = () =>
      STORES.forEach((name) => request.result.createObjectStore(name));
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
  }).catch((error) => {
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
