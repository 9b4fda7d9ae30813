/** Puts a file where the user finds it: among the downloads, or in the pictures of phones that sort them there. */
export function saveFile(file: File): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000); // the browser may still be reading it
}

/** Hands a file to the phone's share sheet. Where there is none, the file is saved, which the user has to be told. */
export function shareFile(file: File): Promise<"shared" | "dismissed" | "saved"> {
  return shareFiles([file]);
}

/** As `shareFile`, for several at once. */
export async function shareFiles(files: readonly File[]): Promise<"shared" | "dismissed" | "saved"> {
  const outcome = await openShareSheet({ files: [...files] });
  if (isAnswered(outcome)) return outcome;
  for (const file of files) saveFile(file);
  return "saved";
}

/** Hands a link to the phone's share sheet. Where there is none, the link is copied, which the user has to be told. */
export async function shareLink(address: string): Promise<"shared" | "dismissed" | "copied"> {
  const outcome = await openShareSheet({ url: address });
  if (isAnswered(outcome)) return outcome;
  await navigator.clipboard.writeText(address);
  return "copied";
}

/**
 * Copies a text that is still on its way. Call it within the user's tap, since browsers refuse it later. Returns whether
 * the text can be pasted.
 */
export async function copyWhenReady(coming: Promise<string>): Promise<boolean> {
  const copied = coming.then((text) => new Blob([text], { type: "text/plain" }));
  copied.catch(() => {}); // the caller has the same promise and hears of it
  try {
    await navigator.clipboard.write([new ClipboardItem({ "text/plain": copied })]);
    return true;
  } catch {
    return false;
  }
}

/** "late": the user's tap was too long ago. "missing": there is no share sheet, or none for this. */
type ShareOutcome = "shared" | "dismissed" | "late" | "missing";

const isAnswered = (outcome: ShareOutcome) => outcome === "shared" || outcome === "dismissed";

/** The phone's share sheet and nothing else. */
export async function openShareSheet(content: ShareData): Promise<ShareOutcome> {
  if (!navigator.canShare?.(content)) return "missing";
  try {
    await navigator.share(content);
    return "shared";
  } catch (error) {
    const reason = error instanceof DOMException ? error.name : "";
    if (reason === "AbortError") return "dismissed";
    if (reason === "NotAllowedError") return "late";
    throw error;
  }
}
