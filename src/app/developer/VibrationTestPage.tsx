import { useState } from "react";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { hapticImpact } from "../../platform/haptics";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SettingFieldCard } from "../../ui/controls/SettingFieldCard";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { usePage } from "../../ui/pages/usePage";

/** Sets after how many new pieces of a reply the phone vibrates again. Browsers can't set how strongly. */
export default function VibrationTestPage() {
  const page = usePage();
  const [gap, setGap] = useState(() => String(readSetting("vibrateTextGap")));

  function save() {
    void writeSetting("vibrateTextGap", Math.trunc(Number(gap)) || 0);
    page.close();
  }
  return (
    <AppPageFrame top={<TopBar />}>
      <CardColumn>
        <SettingFieldCard title="间隔" hint="两个震动的间隔字数" value={gap} onChange={setGap} inputMode="numeric" />
        <AppPillButton
          label="测试参数"
          size="large"
          type="secondary"
          width="100%"
          onTap={() => hapticImpact("light")}
        />
        <AppPillButton label="保存" size="large" width="100%" onTap={save} />
      </CardColumn>
    </AppPageFrame>
  );
}
