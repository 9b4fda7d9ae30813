import { logWarning } from "../../foundation/log/logger";
import { integer, optional, type RecordOf, record, text } from "../../foundation/record";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { ImageToolsParams } from "../engine/ImageToolsParams";

const ImageDraft = record("ImageDraft", {
  params: ImageToolsParams,
  /** The photo's row among the attachments. */
  attachmentId: optional(integer),
  /** That of the picture with which a video ends. */
  lastAttachmentId: optional(integer),
  taskId: optional(text),
});
/** What the user has written and chosen, and the run that they began last. */
export type ImageDraft = RecordOf<typeof ImageDraft>;

type DraftName = "imageDraft" | "videoDraft";

/** As the user left it, perhaps days ago. */
export function readImageDraft(name: DraftName = "imageDraft"): ImageDraft | undefined {
  const stored = readSetting(name);
  try {
    return stored ? ImageDraft.read(JSON.parse(stored)) : undefined;
  } catch (error) {
    logWarning("ImageDraft", "the stored draft can't be read", error);
    return undefined;
  }
}

export function storeImageDraft(draft: ImageDraft, name: DraftName = "imageDraft"): void {
  const stored = JSON.stringify(ImageDraft.write(draft));
  writeSetting(name, stored).catch((error) => logWarning("ImageDraft", "the draft is not stored", error));
}
