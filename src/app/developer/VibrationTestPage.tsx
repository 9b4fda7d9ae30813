/*
 * Edits the vibration settings in three text fields and one switch. The fields are filled from the
 * settings when the page opens and written back together by the save button, which also closes the
 * page; leaving it another way drops what was typed. The switch for custom parameters is stored at
 * once. The two other buttons only vibrate, and neither uses the typed numbers.
 */
import { useState } from "react";
import { readSetting, useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { hapticImpact, vibrate } from "../../platform/haptics";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SettingFieldCard } from "../../ui/controls/SettingFieldCard";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { usePage } from "../../ui/pages/usePage";
import styles from "./VibrationTestPage.module.css";

/**
 * Text that is no number gives NaN, which becomes 0, as does an empty field: "abc" and "" give 0,
 * "12" gives 12.
 */
const numberIn = (typed: string) => Number(typed) || 0;

/**
 * Sets after how many new pieces of a reply the phone vibrates again, and how. Browsers can only set how long it
 * vibrates, so the test does that at the phone's own strength.
 */
export default function VibrationTestPage() {
  const page = usePage();
  // Kept as text, since a number would lose half-typed input such as "0." while the user is still
  // writing.
  const [gap, setGap] = useState(() => String(readSetting("vibrateTextGap")));
  const [sharpness, setSharpness] = useState(() => String(readSetting("vibrateSharpness")));
  const [amplitude, setAmplitude] = useState(() => String(readSetting("vibrateAmplitude")));

  // Gap and amplitude are cut to whole numbers, so "12.7" is stored as 12. Sharpness keeps its
  // fraction, because its range runs from 0.0 to 1.0.
  function save() {
    void writeSetting("vibrateTextGap", Math.trunc(numberIn(gap)));
    void writeSetting("vibrateSharpness", numberIn(sharpness));
    void writeSetting("vibrateAmplitude", Math.trunc(numberIn(amplitude)));
    page.close();
  }
  return (
    <AppPageFrame top={<TopBar />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow
            title="使用自定义参数"
            on={useSetting("useCustomHapticFeedback")}
            onChange={(on) => writeSetting("useCustomHapticFeedback", on)}
          />
        </SettingsCard>
        <SettingFieldCard title="间隔" hint="两个震动的间隔字数" value={gap} onChange={setGap} inputMode="numeric" />
        <SettingFieldCard
          title="锐度"
          hint="震动的锐度(仅 iOS): 0.0 - 1.0"
          value={sharpness}
          onChange={setSharpness}
          inputMode="decimal"
        />
        <SettingFieldCard
          title="振幅"
          hint="震动的振幅: 1 - 255"
          value={amplitude}
          onChange={setAmplitude}
          inputMode="numeric"
        />
        <div className={styles.buttons}>
          <AppPillButton label="保存" size="large" onTap={save} />
          <AppPillButton label="测试参数" size="large" type="secondary" onTap={() => vibrate(500)} />
          <AppPillButton label="对比" size="large" type="secondary" onTap={() => hapticImpact("light")} />
        </div>
      </CardColumn>
    </AppPageFrame>
  );
}
