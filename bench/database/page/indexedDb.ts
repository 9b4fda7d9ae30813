/*
 * Writes and reads messages with plain IndexedDB. The database is opened once, when the module
 * loads, and both exported functions wait for that same promise before they begin a transaction.
 */
import type { Message } from "./messages";

/** What a web developer would take without this layer: one object store with the two indexes that a chat needs. */
async function open(): Promise<IDBDatabase> {
  const opening = indexedDB.open("bench", 1);
  opening.onupgradeneeded = () => {
    const store = opening.result.createObjectStore("messages", { keyPath: "localId", autoIncrement: true });
    store.createIndex("msgUid", "msgUid", { unique: true });
    store.createIndex("talker", ["talker", "localId"]);
  };
  return result(opening);
}

function result<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

const database = open();

export async function writeToIndexedDb(messages: readonly Message[]): Promise<void> {
  const transaction = (await database).transaction("messages", "readwrite");
  const store = transaction.objectStore("messages");
  for (const message of messages) store.put(message);
  // A put is only a request. The time counts until the transaction completes, so storing is part
  // of it.
  await new Promise((resolve) => {
    transaction.oncomplete = resolve;
  });
}

interface NewestFirst {
  getAllRecords?(options: { query: IDBKeyRange; count: number; direction: "prev" }): IDBRequest<{ value: unknown }[]>;
}

/** With the quickest call that the browser has for it. */
export async function readNewestFromIndexedDb(talker: string, count: number): Promise<unknown[]> {
  const index = (await database).transaction("messages").objectStore("messages").index("talker");
  // The index sorts by talker and then by localId. Generated ids start at 1, so 0 to infinity
  // takes in the talker's whole conversation and nobody else's.
  const query = IDBKeyRange.bound([talker, 0], [talker, Number.POSITIVE_INFINITY]);
  const { getAllRecords } = index as NewestFirst;
  // Taken off the index, the method has lost its receiver, so call gives it back. Both ways read
  // newest first and reverse, which puts the oldest first.
  if (getAllRecords) return (await result(getAllRecords.call(index, { query, count, direction: "prev" }))).reverse();
  return new Promise((resolve) => {
    const found: unknown[] = [];
    const cursor = index.openCursor(query, "prev");
    cursor.onsuccess = () => {
      if (!cursor.result || found.length === count) return resolve(found.reverse());
      found.push(cursor.result.value);
      cursor.result.continue();
    };
  });
}
