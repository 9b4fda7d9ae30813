/*
 * Draws the button for temporary chat. Its look follows services.temporaryChat, while a tap goes
 * to the host instead of the service. The button holds no state of its own, so it changes only
 * when the service notifies.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import type { ChatInputHost } from "../input/ChatInputHost";
import styles from "./TemporaryChatToggle.module.css";

/** Switches temporary chat on and off. */
export function TemporaryChatToggle({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isOn = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  return (
    <TapOpacity
      className={`${styles.toggle} ${isOn ? styles.on : ""}`}
      ariaLabel={text("temporaryChat")}
      aria-pressed={isOn}
      onTap={() => host.toggleTemporaryChat()}
    >
      <Icon name={isOn ? "v5/line/temporary_on" : "v5/line/temporary_off"} size={24} />
    </TapOpacity>
  );
}
