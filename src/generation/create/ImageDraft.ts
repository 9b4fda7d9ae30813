import { currentAccount } from "../../foundation/account";
import { logWarning } from "../../foundation/log/logger";
import type { Notifier } from "../../foundation/Notifier";
import { flag, integer, optional, type RecordOf, record, text } from "../../foundation/record";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { lifeCycle } from "../../platform/lifeCycle";
import { ImageToolsParams } from "../engine/ImageToolsParams";

const ImageDraft = record("ImageDraft", {
  params: ImageToolsParams,
  /** The photo's row among the attachments. */
  attachmentId: optional(integer),
  /** That of the picture with which a video ends. */
  lastAttachmentId: optional(integer),
  taskId: optional(text),
  /** The user has changed something. Only looking at an old run leaves the draft as it is. */
  isTouched: optional(flag),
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

/**
 * Keeps what the page has whenever the user may leave it, unless it has nothing to keep or the account has ended.
 * Returns how to keep it at once.
 */
export function keepImageDraft(
  page: Notifier,
  read: () => ImageDraft | undefined,
  name: DraftName = "imageDraft",
): () => void {
  const account = currentAccount.value;
  const store = () => {
    const draft = account.hasEnded ? undefined : read();
    if (!draft) return;
    const stored = JSON.stringify(ImageDraft.write(draft));
    writeSetting(name, stored).catch((error) => logWarning("ImageDraft", "the draft is not stored", error));
  };
  page.onDispose(
    lifeCycle.state.subscribe((state) => state !== "resumed" && store()),
    store,
  );
  return store;
}
