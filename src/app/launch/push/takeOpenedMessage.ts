/*
 * Takes up what the service worker stored when a notification was tapped: one file for each tap,
 * holding the message as JSON. The newest file is read, the whole folder is removed, and only then
 * is the message acted on. Its link goes to the app's own router first and to a new tab if that
 * doesn't handle it.
 */
import { logError, logInfo, logWarning } from "../../../foundation/log/logger";
import { services } from "../../../foundation/services";
import { files } from "../../../platform/files";
import { openUrlInNewTab } from "../../../ui/web/openUrlInNewTab";
import { universalLink } from "../jumpLinks";
import { untilOpened } from "../untilOpened";
import { type PushMessage, PushNotificationAction } from "./PushMessage";

const tag = "FirebasePushNotificationManager";
const folder = "opened_messages";

/** The notifications that were opened since the app's start, for the developers' page. */
export const openedMessages: PushMessage[] = [];

/** Acts on the notification that was tapped last, and forgets all of them. */
export async function takeOpenedMessage(): Promise<void> {
  // The worker names the files by the time in ms. These have equally many digits, so sorting them
  // as text puts the latest last.
  const name = (await files.list(folder)).sort().at(-1);
  if (name === undefined) return;
  const stored = await files.read(`${folder}/${name}`);
  const content = await stored?.text();
  // The content has to be read before this. Removing the files before acting means that a message
  // which fails isn't tried again at the next call.
  await forgetOpenedMessages();
  try {
    if (content) await act(JSON.parse(content));
  } catch (error) {
    logError(tag, "handle notification error", error);
  }
}

export function forgetOpenedMessages(): Promise<void> {
  return files.remove(folder);
}

async function act(message: PushMessage): Promise<void> {
  logInfo(tag, `handle notification: ${message.messageId}`);
  openedMessages.push(message);
  const { tag: source = "", action, extra = "" } = message.data ?? {};
  for (const event of ["notification_receive", "notification_click"]) {
    services.eventTracker.reportEvent(event, { source });
  }
  if (action !== PushNotificationAction.openUrl) {
    logWarning(tag, `unhandled action: ${action}`);
    return;
  }
  // A missing `extra` is an empty text here, which doesn't parse; the caller logs the error.
  const { url } = JSON.parse(extra) as { url?: unknown };
  if (typeof url !== "string") throw new Error("open url action: url is empty");
  const link = universalLink(url);
  if (!(link && (await services.deepLinkRouter.handleJumpLink(link)))) await untilOpened(() => openUrlInNewTab(url));
}
