import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { addressedBot } from "../addressedBot";
import type { ChatInputHost } from "./ChatInputHost";

/** The keyboard comes back once the picker has gone. */
const closing = 200;

/**
 * Lets the user address another bot than the host's own: an at sign that has just been typed, alone or behind a blank,
 * opens the picker. The chosen bot takes the at sign's place.
 */
export function openPickerAtSign({ input, lifetime }: ChatInputHost, ownBotUid: () => string): void {
  let last = input.text;
  input.subscribe(async () => {
    const { text, isWriting } = input; // what comes back by itself, as after a reload, was typed before
    const isOld = last.endsWith("@"); // nobody was chosen then, and the user writes on before it
    const isTyped = isWriting && text.length > last.length && !isOld && (text === "@" || text.endsWith(" @"));
    last = text;
    if (!isTyped || ownBotUid() === AppBotUid.artist) return;
    const bot = await services.showBotPicker(ownBotUid());
    if (lifetime.aborted) return;
    input.change({ atBot: bot && addressedBot(bot), text: bot ? input.text.replace(/@$/, "") : input.text });
    setTimeout(() => {
      if (!lifetime.aborted) input.tryShowKeyboard();
    }, closing);
  });
}
