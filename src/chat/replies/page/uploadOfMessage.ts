import type { FileUpLoadTask } from "../../../data/uploads/FileUpLoadTask";

/** By the item ids of their questions. */
const underWay = new Map<string, FileUpLoadTask>();

/** The file of a question that stands in its chat while the file is still on its way. */
export function uploadOfMessage(itemId: string): FileUpLoadTask | undefined {
  return underWay.get(itemId);
}

export function showUploadWith(itemId: string, upload: FileUpLoadTask): void {
  underWay.set(itemId, upload);
  upload.ended.addEventListener("abort", () => underWay.delete(itemId));
}
