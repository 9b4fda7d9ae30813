/** Puts a file where the user finds it: among the downloads, or in the pictures of phones that sort them there. */
export function saveFile(file: File): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000); // the browser may still be reading it
}

/** Hands a file to the phone's share sheet. Where there is none, the file is saved, which the user has to be told. */
export function shareFile(file: File): Promise<"shared" | "saved"> {
  return shareFiles([file]);
}

/** As `shareFile`, for several at once. */
export async function shareFiles(files: readonly File[]): Promise<"shared" | "saved"> {
  if (await share({ files: [...files] })) return "shared";
  for (const file of files) saveFile(file);
  return "saved";
}

/** Hands a link to the phone's share sheet. Where there is none, the link is copied, which the user has to be told. */
export async function shareLink(address: string): Promise<"shared" | "copied"> {
  if (await share({ url: address })) return "shared";
  await navigator.clipboard.writeText(address);
  return "copied";
}

/** Answers false where there is no share sheet, or none any more since the user's tap was too long ago. */
async function share(content: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(content)) return false;
  try {
    await navigator.share(content);
  } catch (error) {
    const reason = error instanceof DOMException ? error.name : "";
    if (reason === "NotAllowedError") return false;
    if (reason !== "AbortError") throw error; // the user closed the sheet
  }
  return true;
}
