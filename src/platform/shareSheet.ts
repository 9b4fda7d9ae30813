/** Puts a file where the user finds it: among the downloads, or in the pictures of phones that sort them there. */
export function saveFile(file: File): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000); // the browser may still be reading it
}

/** Hands a file to the phone's share sheet. Where there is none, the file is saved. */
export async function shareFile(file: File): Promise<void> {
  const content = { files: [file] };
  if (!navigator.canShare?.(content)) return saveFile(file);
  try {
    await navigator.share(content);
  } catch (error) {
    const reason = error instanceof DOMException ? error.name : "";
    if (reason === "AbortError") return; // the user closed the sheet
    if (reason !== "NotAllowedError") throw error;
    saveFile(file); // the user's tap was too long ago for a sheet
  }
}
