import { md5 } from "js-md5";

import type { FileUpLoadTask } from "../../../data/uploads/FileUpLoadTask";
import { services } from "../../../foundation/services";

/** A web page as the service reads it. */
export interface PageArticle {
  readonly url: string;
  readonly title: string;
  /** What the page is about, without what stands around it. */
  readonly content: string;
  readonly fullContent: string;
}

/** Sends the page on its way to the service. Its file goes from the device when the task is cancelled. */
export async function uploadArticle({ url, title, content, fullContent }: PageArticle): Promise<FileUpLoadTask> {
  const digest = md5(content);
  const text = JSON.stringify({ url, content_md5: digest, title, content, full_content: fullContent });
  const path = await services.fileManager.keep(new File([text], `${digest}-${Date.now()}.json`));
  return services.fileManager.uploadLocalFile(path, { fileType: "webpage", fileMetaInfo: { sourceUrl: url, title } });
}
