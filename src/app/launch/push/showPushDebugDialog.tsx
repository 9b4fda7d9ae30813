/*
 * Builds one plain text from the stored push token and the notifications acted on since the app's
 * start, and shows it in a dialog with a button that copies the token. Both are read once, so an
 * open dialog doesn't follow later changes.
 */
import { readSetting } from "../../../foundation/storage/readSetting";
import { showMessageDialog } from "../../../ui/overlay/showMessageDialog";
import { showToast } from "../../../ui/overlay/showToast";
import { openedMessages } from "./takeOpenedMessage";

/** For developers, so only in English: the token for this device's notifications, and which ones were opened. */
export function showPushDebugDialog(): void {
  // Without a token the dialog shows an empty line, and the button copies an empty text.
  const token = readSetting("fcmToken") ?? "";
  const history = openedMessages.map((message) => {
    return `${message.notification?.title ?? ""}\n${JSON.stringify(message, undefined, 2)}`;
  });
  showMessageDialog({
    tag: "push_debug",
    title: "FCM",
    content: [
      "FCM Token",
      token,
      "Notification History:",
      ...(history.length ? history : ["No notification received"]),
    ].join("\n"),
    actions: [
      { text: "Close" },
      {
        text: "Copy FCM Token",
        onTap: () => navigator.clipboard.writeText(token).catch(() => showToast("copy fail", { type: "error" })),
      },
    ],
  });
}
