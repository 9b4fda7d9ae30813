/*
 * Shows a single row that opens the deletion form in a sheet. Nothing is deleted from here:
 * `DeletionSheet` collects the reason and the code and makes the request.
 */
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { DeletionSheet } from "./DeletionSheet";

export default function DeleteAccountPage() {
  const text = useTexts();
  const title = text("deleteAccount");
  return (
    <AppPageFrame top={<TopBar title={title} />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow title={title} onTap={openSheet} />
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}

/**
 * Runs on a tap, outside of drawing, where the hook `useTexts` can't be called; hence the plain
 * `appText`.
 */
function openSheet(): void {
  void showAppSheet(<DeletionSheet />, { title: appText("deleteAccount"), heightFactor: 0.86 });
}
