import { connectWorker } from "./workerRequests";

/** The folder that holds a path's last name, or undefined when it is missing and not to be made. */
async function findFolder(path: string, create = false): Promise<FileSystemDirectoryHandle | undefined> {
  let folder = await navigator.storage.getDirectory();
  try {
    for (const name of path.split("/").slice(0, -1)) folder = await folder.getDirectoryHandle(name, { create });
    return folder;
  } catch (error) {
    return undefinedWhenMissing(error);
  }
}

async function findFile(path: string, create = false): Promise<FileSystemFileHandle | undefined> {
  const folder = await findFolder(path, create);
  return folder?.getFileHandle(lastName(path), { create }).catch(undefinedWhenMissing);
}

const lastName = (path: string) => path.slice(path.lastIndexOf("/") + 1);

function undefinedWhenMissing(error: unknown): undefined {
  if (error instanceof DOMException && error.name === "NotFoundError") return undefined;
  throw error;
}

/** Writers of one file take turns, also those in other tabs: the file system would refuse the second one. */
function whileLocked<T>(path: string, write: () => Promise<T>): Promise<T> {
  return navigator.locks.request(`file:${path}`, write);
}

const askWorker = connectWorker(() => new Worker(new URL("./files.worker.ts", import.meta.url), { type: "module" }));

/** What is to be appended once the file's lock is free. */
const batches = new Map<string, { text: string; written: Promise<void> }>();

/**
 * The app's own files, in the browser's private file system. A path is names joined by "/"; missing folders are made.
 */
export const files = {
  /** The file as it is now. Once it has been written again or removed, this content can fail to read. */
  async read(path: string): Promise<File | undefined> {
    return (await findFile(path))?.getFile().catch(undefinedWhenMissing); // it may go meanwhile
  },

  /** Replaces the file in one step: after a crash there is the old one or the new one, nothing between. */
  write(path: string, data: Blob | string | ArrayBuffer): Promise<void> {
    return whileLocked(path, async () => {
      const writable = await (await findFile(path, true))!.createWritable();
      await writable.write(data);
      await writable.close();
    });
  },

  /** Adds to the end and leaves the rest untouched. Texts that come while the file is busy are written together. */
  append(path: string, text: string): Promise<void> {
    const waiting = batches.get(path);
    if (waiting) {
      waiting.text += text;
      return waiting.written;
    }
    const written = whileLocked(path, async () => {
      batches.delete(path);
      await askWorker({ file: await findFile(path, true), text: batch.text });
    });
    const batch = { text, written };
    batches.set(path, batch);
    return written;
  },

  /** In bytes; 0 without a file. */
  async size(path: string): Promise<number> {
    return (await files.read(path))?.size ?? 0;
  },

  /** Removes a file, or a folder with all that is in it. Nothing happens when there is none. */
  remove(path: string): Promise<void> {
    return whileLocked(path, async () => {
      const folder = await findFolder(path);
      await folder?.removeEntry(lastName(path), { recursive: true }).catch(undefinedWhenMissing);
    });
  },

  /** The names in a folder, in no order. None when there is no such folder. */
  async list(path: string): Promise<string[]> {
    const folder = await findFolder(`${path}/`);
    const names: string[] = [];
    try {
      if (folder) for await (const name of folder.keys()) names.push(name);
    } catch (error) {
      undefinedWhenMissing(error); // the folder has just been removed
      return [];
    }
    return names;
  },
};
