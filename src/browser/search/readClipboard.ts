/** Reads the clipboard's text where the user has allowed it before, and never asks for leave. */
export async function readClipboard(): Promise<string> {
  try {
    const { state } = await navigator.permissions.query({ name: "clipboard-read" as PermissionName });
    return state === "granted" ? (await navigator.clipboard.readText()).trim() : "";
  } catch {
    return ""; // some browsers know no such permission
  }
}
