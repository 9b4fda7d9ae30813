/*
 * Asks whether a run of the search agent stays private or opens for everyone with its link, sends
 * that choice to the service and copies the link. The address yields both the task id, which names
 * the run in the request, and the public link. One tap starts the request and the copying
 * together. If the choice is stored but the copying fails, the sheet stays open, and the next tap
 * only copies.
 */
import { useState } from "react";
import { logError } from "../../foundation/log/logger";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { copyWhenReady } from "../../platform/shareSheet";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showToast } from "../../ui/overlay/showToast";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { useBackHandler, usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { publicSearchLink, taskIdOf } from "../../ui/web/searchAddresses";
import styles from "./openSearchAgentShareSheet.module.css";
import { setShareConfig } from "./searchAgentApi";

/** Lets the user choose who can open the run, and copies its link. Returns false when the address names no run. */
export function openSearchAgentShareSheet(address: string): boolean {
  const taskId = taskIdOf(address);
  if (!taskId) return false;
  // The `!` relies on `publicSearchLink` giving a link for each address in which `taskIdOf` finds
  // an id.
  const link = publicSearchLink(address)!;
  void showAppSheet(<ShareSheet taskId={taskId} link={link} />, { title: textOf("share") });
  return true;
}

function ShareSheet({ taskId, link }: { taskId: string; link: string }) {
  const text = useTexts();
  const sheet = usePage();
  const [isPrivate, setPrivate] = useState(true);
  const [busy, setBusy] = useState(false);
  /** The browser copies only after a tap, and the last one was too long ago. */
  const [isLate, setLate] = useState(false);
  useBackHandler(() => busy);

  function choose(onlyMe: boolean) {
    if (busy) return;
    setPrivate(onlyMe);
    // A new choice has not been sent yet, so the next tap must go through `configure` again and
    // not merely copy.
    setLate(false);
  }
  async function share() {
    setBusy(true);
    // When late, the service already has the choice. Skipping the request lets the copying follow
    // this tap at once.
    const asked = isLate ? Promise.resolve(true) : configure();
    // This has to start before the first `await`, while the tap still counts for the browser, so
    // it gets a promise of the link. The promise rejects when sharing fails, as there is then no
    // link to copy.
    const copying = copyWhenReady(asked.then((done) => (done ? link : Promise.reject(new Error("not shared")))));
    const isDone = await asked;
    const isCopied = isDone && (await copying);
    setBusy(false);
    if (isCopied) showToast(text("linkCopied"), { type: "success" });
    // Only a stored choice with a failed copy keeps the sheet open. Success closes it after the
    // toast, and a failed request closes it too.
    if (isDone && !isCopied) setLate(true);
    else sheet.close();
  }
  async function configure(): Promise<boolean> {
    const reply = await setShareConfig({ taskId, public: !isPrivate });
    if (reply.error) logError("SearchAgentShareViewModel", `share search agent uri failure: ${taskId}`, reply.error);
    return !commonHandleRespError(reply);
  }
  return (
    <div className={styles.content}>
      <p className={styles.heading}>{text("whoCanAccessSearchResult")}</p>
      <div className={styles.choices}>
        <SettingsCard choiceOf={text("whoCanAccessSearchResult")}>
          <ChoiceRow
            title={text("onlyMeOption")}
            leading={<Icon name="v3/line/lock" size={20} />}
            chosen={isPrivate}
            onTap={() => choose(true)}
          />
          <ChoiceRow
            title={text("anyoneWithLinkOption")}
            leading={<Icon name="v3/line/link" size={20} />}
            chosen={!isPrivate}
            onTap={() => choose(false)}
          />
        </SettingsCard>
      </div>
      <AppPillButton size="large" width="100%" label={text(isLate ? "copyLink" : "share")} busy={busy} onTap={share} />
    </div>
  );
}
