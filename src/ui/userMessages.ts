/*
 * Turns app events into what the user reads: refused permissions become one dialog, while saved
 * images and network failures become short toasts that need no answer.
 */
import type { UserMessages } from "../foundation/neighbours";
import { listSeparatorText, networkErrorText, type PlainMessageKey, text } from "../l10n/texts";
import type { PermissionKind } from "../platform/permissions";
import { showMessageDialog } from "./overlay/showMessageDialog";
import { showToast } from "./overlay/showToast";

/** The name of each permission, and how to get it back. */
const permissionTexts: Partial<Record<PermissionKind, readonly [name: PlainMessageKey, blocked: PlainMessageKey]>> = {
  camera: ["permissionCamera", "cameraBlocked"],
  microphone: ["permissionMicrophone", "microphoneBlocked"],
  speechRecognition: ["permissionSpeechRecognition", "microphoneBlocked"],
};

export const userMessages: UserMessages = {
  showPermissionSettings(kinds) {
    // A kind without an entry in the table drops out here. Microphone and speech recognition give
    // two names for the title but share one "blocked" key, so the Set below leaves a single line
    // of help.
    const texts = kinds.map((kind) => permissionTexts[kind]).filter((pair) => pair !== undefined);
    showMessageDialog({
      tag: "permission",
      title: texts.map(([name]) => text(name)).join(listSeparatorText()),
      content: [...new Set(texts.map(([, blocked]) => text(blocked)))].join("\n"),
      actions: [{}],
    });
  },
  showImageSaved: () => showToast(text("savedToDevice")),
  showImageNotSaved: () => showToast(text("imageSaveFailed"), { type: "error" }),
  showNetworkError: () => showToast(networkErrorText(), { type: "error" }),
};
