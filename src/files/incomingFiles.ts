import { uploadLimit } from "../data/uploads/uploadLimit";
import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { files } from "../platform/files";

const folder = "incoming";

/** While a folder has a file of this name, its files are still needed, such as a share that waits for a sign-in. */
const waitingMark = "waiting";

/**
 * Copies a file of the user's into the app's own files, since the browser may lose access to it. The path is made of
 * name, size and last change: a file that is picked twice is kept once, and two different ones of one name are two.
 */
export async function keepIncomingFile(file: File): Promise<string> {
  const { name, size, lastModified } = file;
  const path = `${folder}/${size}-${lastModified}/${name.replace(/[/\\]/g, "_")}`;
  // Of a file that is too large to be uploaded, this much is enough: its copy is refused, too.
  const kept = file.slice(0, uploadLimit);
  // An earlier copy for which there was no room is empty.
  if ((await files.read(path))?.size !== kept.size) await files.write(path, kept);
  return path;
}

/** Removes the files of the app's last run, unless another tab is open, which may still need them. */
export async function removeOldFiles(): Promise<void> {
  if (!(await services.databaseAccess.beganAlone)) return;
  try {
    for (const name of await files.list(folder)) {
      const path = `${folder}/${name}`;
      const isWaiting = (await files.list(path)).includes(waitingMark);
      if (!isWaiting) await files.remove(path);
    }
  } catch (error) {
    logWarning("FileManager", "old files stay until the next start", error);
  }
}
