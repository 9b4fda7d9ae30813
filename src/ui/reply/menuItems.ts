/*
 * Builds menu entries from a localised label, an icon path and the caller's tap handler, which is
 * passed on unchanged.
 */
import { text } from "../../l10n/texts";
import type { MenuItem } from "../overlay/Menu";

export function copyMenuItem(onTap: () => void): MenuItem {
  return { label: text("copy"), icon: "v5/line/copy", onTap };
}

export function selectTextMenuItem(onTap: () => void): MenuItem {
  return { label: text("selectText"), icon: "v5/line/text-select", onTap };
}
