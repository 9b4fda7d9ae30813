import type { FileInfo } from "./FileInfo";

/** What the service writes into a file's type: extensions, and a few kinds that are no files. */
const fileTypes = new Set(
  `7z CMakeLists.txt Makefile bat bmp browser_tab c cfg cpp cs css csv dart doc docx drive_file_binary
  drive_file_document editorconfig env flac gif gitignore go gradle gz h html ico ini ipynb java jpeg jpg js json jsonl
  kt less lua m4a markdown md mp3 mp4 mpeg mpga pdf php png pom.xml ppt pptx ps1 py rar rb rs svg swift tar tex toml ts
  txt url wav webp webpage xls xlsx xml yaml yml zip`.split(/\s+/),
);

const imageExtensions = new Set(["jpg", "jpeg", "png", "gif", "bmp", "webp", "heic"]);

export function isImageExtension(extension: string): boolean {
  return imageExtensions.has(extension.replace(/^\./, "").toLowerCase());
}

/** What stands behind the last dot of a name or a path. Empty without one. */
export function extensionOf(name: string): string {
  return /\.([^./]*)$/.exec(name)?.[1] ?? "";
}

/** An empty text for a type that isn't known. Cameras write theirs in capitals. */
export function fileTypeOf({ fileType = "", fileExt = "" }: FileInfo): string {
  const known = [fileType, fileType.toLowerCase()].find((type) => fileTypes.has(type));
  return known ?? (!fileType && isImageExtension(fileExt) ? "jpeg" : "");
}

export function isImageFile(file: FileInfo): boolean {
  return isImageExtension(fileTypeOf(file));
}
