/** A file as an address that holds it. */
export async function dataAddress(file: Blob): Promise<string> {
  const reader = new FileReader();
  const isRead = new Promise((resolve) => reader.addEventListener("loadend", resolve));
  reader.readAsDataURL(file);
  await isRead;
  return reader.result as string;
}
