import { uploadLimit } from "../data/uploads/uploadLimit";
import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { files } from "../platform/files";

const folder = "incoming";

/** As long as a file of this name lies beside them, somebody waits for the others, such as a share for the sign-in. */
const waitingMark = "waiting";

/**
 * Copies a file of the user's into the app's own ones, since the browser may lose hold of it. The path is made of name,
 * size and last change: the same file is one, also when it is picked twice, and two of one name are two.
 */
export async function keepIncomingFile(file: File): Promise<string> {
  const { name, size, lastModified } = file;
  const path = `${folder}/${size}-${lastModified}/${name.replace(/[/\\]/g, "_")}`;
  // This much is enough to see that it is too large to go up.
  const kept = file.slice(0, uploadLimit);
  // Where there was no room for it, an empty one lies there.
  if ((await files.read(path))?.size !== kept.size) await files.write(path, kept);
  return path;
}

/** Removes what the last run of the app has left. Another tab may still need its files. */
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
