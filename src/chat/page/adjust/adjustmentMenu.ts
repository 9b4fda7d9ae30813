/*
 * Builds the menu item whose submenu asks for a changed answer. Shorter and longer send their
 * request at once; tone and translation first await a picker, and nothing is sent if that gives no
 * choice.
 */
import { services } from "../../../foundation/services";
import { text } from "../../../l10n/texts";
import type { MenuItem } from "../../../ui/overlay/Menu";
import type { ChatViewModel } from "../../ChatViewModel";
import { sendAdjustmentText } from "../../replies/askOnceMore";
import { showLanguagePicker } from "./showLanguagePicker";
import { showTonePicker } from "./showTonePicker";

/** The ways in which the newest answer can be changed. Each sends a request in the user's name. */
export function adjustmentMenu(chat: ChatViewModel): MenuItem {
  // The label that the item shows is also the text that is sent, so both come from one value.
  const sendOwnLabel = (index: string, label: string) => () => {
    reportChoice(index);
    sendAdjustmentText(chat, label);
  };
  const changeTone = async () => {
    const tone = await showTonePicker();
    if (!tone) return;
    // The position counts from 0: choosing toneFriendly, the third tone, reports index "2" with
    // sub_index "2".
    reportChoice("2", String(tone.position));
    sendAdjustmentText(chat, text("changeToneTo", { tone: tone.name }));
  };
  const translate = async () => {
    // Translation is reported here without a language and again below with its code. A picker
    // closed without a choice leaves only this first report.
    reportChoice("3");
    const language = await showLanguagePicker(text("translate"));
    if (!language) return;
    reportChoice("3", language.code);
    sendAdjustmentText(chat, text("translateTo", { language: language.name }));
  };
  const [shorter, longer] = [text("makeShorter"), text("makeLonger")];
  return {
    label: text("editResponse"),
    icon: "v5/line/magic_pen",
    items: [
      { label: shorter, icon: "v3/line/edit_shorten", onTap: sendOwnLabel("0", shorter) },
      "line",
      { label: longer, icon: "v3/line/edit_lengthen", onTap: sendOwnLabel("1", longer) },
      "line",
      { label: text("changeTone"), icon: "v3/line/audio", onTap: changeTone },
      "line",
      { label: text("translate"), icon: "v3/line/text_translation", onTap: translate },
    ],
  };
}

/**
 * The key sub_index is left out entirely when there is no second choice.
 */
function reportChoice(index: string, subIndex?: string): void {
  services.eventTracker.reportEvent("chat_adjustment_attach_menu_click", {
    index,
    ...(subIndex !== undefined && { sub_index: subIndex }),
  });
}
