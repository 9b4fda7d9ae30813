/*
 * Draws one switch row per capability that the bot may have, below a sentence of explanation. It
 * keeps no state of its own: each row reads from `toolData` whether it is on, and a switch only
 * reports the capability and the wanted state to `onSwitch`. The parent has to pass changed tool
 * data back for the row to show the change.
 */
import type { BotToolData } from "../../data/records/botParts";
import { AppBotUid } from "../../foundation/enumerations";
import { useTexts } from "../../l10n/useTexts";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { Icon } from "../../ui/theme/Icon";
import styles from "./CapabilityList.module.css";
import { type Capability, capabilitiesOf, hasCapability } from "./capabilities";
import { SheetRows } from "./SheetRows";

interface CapabilityListProps {
  botUid: string | undefined;
  /**
   * While this is undefined it counts as a bot without skills, so every switch is off.
   */
  toolData: BotToolData | undefined;
  onSwitch: (capability: Capability, on: boolean) => unknown;
}

/** What a bot can do besides writing, each with a switch. */
export function CapabilityList({ botUid, toolData = {}, onSwitch }: CapabilityListProps) {
  const text = useTexts();
  return (
    <SheetRows>
      <p className={styles.explanation}>
        {text(botUid === AppBotUid.persona ? "skillEnabledHint" : "customSkillsAdvancedOnly")}
      </p>
      {capabilitiesOf(botUid).map((capability) => {
        const [color, background] = capability.colors;
        return (
          <SettingsRow
            key={capability.uid}
            icon={
              <span className={styles.badge} style={{ color, background }}>
                <Icon name={capability.icon} size={20} />
              </span>
            }
            title={text(capability.title)}
            detail={text(capability.description)}
            on={hasCapability(toolData, capability)}
            onChange={(on) => onSwitch(capability, on)}
          />
        );
      })}
    </SheetRows>
  );
}
