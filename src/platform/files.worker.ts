import { answerRequests } from "./workerRequests";

/** Only a worker may write into a file in place. The page's own writer copies the whole file first. */
answerRequests(async ({ file, text }: { file: FileSystemFileHandle; text: string }) => {
  const access = await file.createSyncAccessHandle();
  try {
    access.write(new TextEncoder().encode(text), { at: access.getSize() });
    access.flush();
  } finally {
    access.close(); // another tab may want to write too
  }
});
