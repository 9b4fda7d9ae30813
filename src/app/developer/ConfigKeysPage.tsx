/*
 * Lists every entry of the settings table with its storage key, and lets a developer look at or
 * remove the stored values. Removing means writing undefined through writeSetting, for one row or
 * for all. Each row subscribes to its own setting, so the page itself keeps no state and needs no
 * refresh after a removal.
 */
import { useState } from "react";
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { type SettingName, settingKey, settings } from "../../foundation/storage/settings";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import styles from "./ConfigKeysPage.module.css";

/**
 * Taken from the settings table, so a setting added there appears here without further work.
 */
const names = Object.keys(settings) as SettingName[];

/** All settings, each with its stored value. */
export default function ConfigKeysPage() {
  const clearAll = () => {
    for (const name of names) void writeSetting(name, undefined);
  };
  return (
    <AppPageFrame top={<TopBar title="Config Keys" />}>
      <CardColumn>
        <AppPillButton label="Clear all config key" size="large" width="100%" onTap={clearAll} />
        <SettingsCard>
          {names.map((name) => (
            <ConfigKeyRow key={name} name={name} />
          ))}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}

function ConfigKeyRow({ name }: { name: SettingName }) {
  const [expanded, setExpanded] = useState(false);
  useSetting(name); // draws the row again when the value changes
  // This is the raw stored value, not what readSetting returns, which can be a default:
  // detectSimpleModeFlag reads as false once removed. The ofAccount flag is passed along so that
  // the lookup matches the setting's scope. A missing value is shown as null, since
  // JSON.stringify(undefined) would print nothing.
  const stored = services.keyValueStore.readValue(settingKey(name), settings[name].ofAccount);
  return (
    <div className={styles.row}>
      <TapOpacity className={styles.key} aria-expanded={expanded} onTap={() => setExpanded(!expanded)}>
        {settingKey(name)}
        {expanded && <span className={styles.value}>value: {JSON.stringify(stored ?? null)}</span>}
      </TapOpacity>
      <AppPillButton label="Remove" size="small" type="secondary" onTap={() => writeSetting(name, undefined)} />
    </div>
  );
}
