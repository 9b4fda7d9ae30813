import { listSeparatorText, type PlainMessageKey, text } from "../../l10n/texts";
import type { PermissionKind } from "../../platform/permissions";
import { showMessageDialog } from "../overlay/showMessageDialog";

/** The name of each permission, and how to get it back. */
const permissionTexts: Partial<Record<PermissionKind, readonly [name: PlainMessageKey, blocked: PlainMessageKey]>> = {
  camera: ["permissionCamera", "cameraBlocked"],
  microphone: ["permissionMicrophone", "microphoneBlocked"],
  speechRecognition: ["permissionSpeechRecognition", "microphoneBlocked"],
};

/** Says how to allow in the browser's settings what the user has refused for good. */
export function showPermissionSettings(kinds: readonly PermissionKind[]): void {
  const texts = kinds.map((kind) => permissionTexts[kind]).filter((pair) => pair !== undefined);
  showMessageDialog({
    tag: "permission",
    title: texts.map(([name]) => text(name)).join(listSeparatorText()),
    content: [...new Set(texts.map(([, blocked]) => text(blocked)))].join("\n"),
    actions: [{}],
  });
}
