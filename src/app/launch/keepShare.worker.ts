/**
 * Keeps texts and files that other apps share. The service worker puts them into the app's own files, where they wait
 * for the home page, also while nobody is signed in.
 */

/** The name of the file that says what was shared. While it exists, the files beside it aren't cleaned up. */
const note = "waiting";
/** In bytes. The page has the same constant, but shares no code with the service worker, which is one file. */
const uploadLimit = 50 * 2 ** 20;
/** Any website can share something, so each share has limits. */
const most = { files: 20, bytes: 100 * 2 ** 20, characters: 1_000_000 };

export async function keepShare(request: Request): Promise<Response> {
  try {
    const form = await request.formData();
    const shared = form
      .getAll("files")
      .filter((entry) => entry instanceof File)
      .slice(0, most.files);
    const textOf = (name: string) => form.get(name)?.toString().slice(0, most.characters).trim() ?? "";
    const [title, words, url] = [textOf("title"), textOf("text"), textOf("url")];
    const content = [words, words.includes(url) ? "" : url].filter(Boolean).join("\n");
    const folder = await makeFolder();
    let room = most.bytes;
    for (const [index, file] of shared.entries()) {
      const kept = file.slice(0, uploadLimit);
      room -= kept.size;
      if (room >= 0) await write(folder, String(index), kept); // the app finds out what is missing, and says so
    }
    const names = shared.map(({ name }) => name);
    await write(folder, note, JSON.stringify({ text: content || (names.length ? "" : title), names }));
  } catch (error) {
    console.error(error); // the app finds nothing and says so
  }
  return Response.redirect("/open?share=new", 303);
}

async function makeFolder(): Promise<FileSystemDirectoryHandle> {
  const root = await navigator.storage.getDirectory();
  const incoming = await root.getDirectoryHandle("incoming", { create: true });
  return incoming.getDirectoryHandle(`share-${Date.now()}-${crypto.randomUUID()}`, { create: true });
}

async function write(folder: FileSystemDirectoryHandle, name: string, data: Blob | string): Promise<void> {
  const file = await folder.getFileHandle(name, { create: true });
  const writable = await file.createWritable();
  await writable.write(data);
  await writable.close();
}
