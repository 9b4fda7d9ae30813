import type { ChatInput } from "./ChatInput";
import type { ChatInputHost } from "./ChatInputHost";

/** Puts a question here whose file has still to go up. If it is meant to, it leaves by itself afterwards. */
export async function sendAfterUpload(host: ChatInputHost, question: ChatInput): Promise<void> {
  const { input } = host;
  const { localFile, sendAfterUpload, ...rest } = question;
  input.giveBack(rest);
  if (!localFile) return;
  input.attachments.add(localFile);
  const task = input.attachments.tasks.find(({ path }) => path === localFile);
  if (sendAfterUpload && (await task?.start())) host.sendInputText(input.text);
}
