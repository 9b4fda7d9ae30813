/**
 * A text or files that another app shares. The service worker puts them into the app's own files, where they wait for
 * the home page, also until after a sign-in.
 */

/** The file whose presence keeps the others from being cleaned up. It says what was shared. */
const note = "waiting";
/** In bytes: the service's limit. A service worker is one file, so it shares no code with the page. */
const enough = 50 * 2 ** 20;

export async function keepShare(request: Request): Promise<Response> {
  try {
    const form = await request.formData();
    const shared = form.getAll("files").filter((entry) => entry instanceof File);
    const [title, words, url] = ["title", "text", "url"].map((name) => form.get(name)?.toString().trim() ?? "");
    const content = [words, url].filter((part, index, parts) => part && parts.indexOf(part) === index).join("\n");
    const folder = await makeFolder();
    for (const [index, file] of shared.entries()) await write(folder, String(index), file.slice(0, enough));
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
