/**
 * A text or files that another app shares. The service worker puts them into the app's own files, where they wait for
 * the home page, also until after a sign-in.
 */

/** The file whose presence keeps the others from being cleaned up. It says what was shared. */
const note = "waiting";
/** In bytes: the service's limit. A service worker is one file, so it shares no code with the page. */
const enough = 50 * 2 ** 20;
/** Any website can share something, so all of it together has limits too. */
const most = { files: 20, bytes: 100 * 2 ** 20, letters: 1_000_000 };

export async function keepShare(request: Request): Promise<Response> {
  try {
    const form = await request.formData();
    const shared = form
      .getAll("files")
      .filter((entry) => entry instanceof File)
      .slice(0, most.files);
    const textOf = (name: string) => form.get(name)?.toString().slice(0, most.letters).trim() ?? "";
    const [title, words, url] = [textOf("title"), textOf("text"), textOf("url")];
    const content = [words, words.includes(url) ? "" : url].filter(Boolean).join("\n");
    const folder = await makeFolder();
    let room = most.bytes;
    for (const [index, file] of shared.entries()) {
      const kept = file.slice(0, enough);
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
