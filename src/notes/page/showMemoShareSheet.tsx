/*
 * Opens a sheet where the user picks who may read a note and then passes on its link. The pick
 * stays in the sheet's own state until the share button is tapped, so a sheet closed earlier
 * leaves the service's setting alone. Sharing stores the pick first and hands the link on only
 * when the reply isn't handled as an error.
 */
import { useState } from "react";
import { showLateLink } from "../../chat/share/showLateLink";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { shareLink } from "../../platform/shareSheet";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showToast } from "../../ui/overlay/showToast";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import { sharedNoteAddress } from "../noteAddresses";
import { setNoteShareConfig } from "../noteRequests";
import styles from "./showMemoShareSheet.module.css";

interface SharedNote {
  readonly uid: string;
  readonly isPublic: boolean;
}

/** Lets the user decide who may read the note, and pass on its link. */
export function showMemoShareSheet(note: SharedNote): void {
  void showAppSheet(<MemoShareSheet {...note} />, { title: text("share") });
}

const nameOf = (isPublic: boolean) => (isPublic ? "isPublic" : "isPrivate");

function MemoShareSheet({ uid, isPublic: wasPublic }: SharedNote) {
  const texts = useTexts();
  const { eventTracker } = services;
  const [isPublic, setPublic] = useState(wasPublic);
  const [busy, setBusy] = useState(false);

  function choose(choice: boolean) {
    setPublic(choice);
    eventTracker.reportEvent("memo_visibility_change", { to: nameOf(choice) });
  }
  async function share() {
    setBusy(true);
    // Sent even when the pick is unchanged, and before the link goes out, so that nobody gets the
    // link while the old setting still holds.
    const reply = await setNoteShareConfig({ uid, public: isPublic });
    setBusy(false);
    if (commonHandleRespError(reply)) return;
    eventTracker.reportEvent("memo_share_link_click", { visibility: nameOf(isPublic) });
    const address = sharedNoteAddress(uid);
    // The request above takes time, so the browser may no longer count the tap. `shareLink` then
    // tries to copy the link, and if that fails too, the rejection becomes "late" and
    // `showLateLink` gets the address. After "shared" or "dismissed" nothing more is to be done.
    const outcome = await shareLink(address).catch(() => "late");
    if (outcome === "copied") showToast(text("linkCopied"));
    if (outcome === "late") showLateLink(address);
  }
  return (
    <div className={styles.sheet}>
      <p className={styles.heading}>{texts("memoWhoCanAccess")}</p>
      <SettingsCard choiceOf={texts("memoWhoCanAccess")}>
        <ChoiceRow
          leading={<Icon name="v3/line/lock" size={20} />}
          title={texts("onlyMe")}
          chosen={!isPublic}
          onTap={() => choose(false)}
        />
        <ChoiceRow
          leading={<Icon name="v3/line/link" size={20} />}
          title={texts("anyoneWithLink")}
          chosen={isPublic}
          onTap={() => choose(true)}
        />
      </SettingsCard>
      <AppPillButton label={texts("shareLink")} size="large" width="100%" busy={busy} onTap={share} />
    </div>
  );
}
