/*
 * Lists the workspaces in a sheet and turns a tap into an account switch. The list hands the
 * tapped workspace to the callback of showWorkspaceSheet, which keeps the promise of the switch so
 * that its result can be read after the sheet has closed. A locked workspace leads to a notice
 * instead and never reaches that callback.
 */
import { useEffect, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as appText } from "../../l10n/texts";
import { FailureView } from "../../ui/controls/FailureView";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { showLockedWorkspaceNotice } from "./showLockedWorkspaceNotice";
import styles from "./showWorkspaceSheet.module.css";
import { switchWorkspace } from "./switchWorkspace";
import type { WorkspaceInfo } from "./WorkspaceInfo";
import { WorkspaceRow } from "./WorkspaceRow";

/** Shows the person's workspaces, the current one first. Returns whether the app works in another one now. */
export async function showWorkspaceSheet(): Promise<boolean> {
  // Stays undefined when the sheet is dismissed or only a locked workspace was tapped. Awaiting
  // undefined is harmless, and the result is then false.
  let switching: Promise<boolean> | undefined;
  const choose = (workspace: WorkspaceInfo) => {
    switching = switchWorkspace(workspace);
    return switching;
  };
  await showAppSheet(<WorkspaceList onChoose={choose} />, { title: appText("selectTeam") });
  return (await switching) ?? false; // the new workspace's home page has closed the sheet
}

function WorkspaceList({ onChoose }: { onChoose: (workspace: WorkspaceInfo) => Promise<unknown> }) {
  const sheet = usePage();
  // Held in state because services.teamAccount gives the new account's object after a switch,
  // while this list must stay with the one it was opened for.
  const [teamAccount] = useState(() => services.teamAccount); // the sheet closes when this account is left
  const { currentWorkspaceId, workspaces } = useNotifier(teamAccount.workspaceState);
  const isKnown = workspaces.length > 0;
  const [hasFailed, setFailed] = useState(false);
  const isCurrent = ({ teamId }: WorkspaceInfo) => teamId === currentWorkspaceId;

  async function choose(workspace: WorkspaceInfo) {
    // The sheet stays open beneath the notice or the running switch and is closed after either,
    // also when the switch returned false.
    await (workspace.isLocked ? showLockedWorkspaceNotice() : onChoose(workspace));
    sheet.close();
  }
  // Everybody has a workspace. If none is known, the service didn't answer at the start.
  useEffect(() => {
    // The flag is set after every refresh that completes, even one that brought workspaces. That
    // does no harm, as both views below ask for isKnown first. The failure view therefore stays
    // during a retry and gives way once the list is filled.
    if (!isKnown) void teamAccount.refreshWorkspaces().then(() => setFailed(true));
  }, [teamAccount, isKnown]);
  if (!isKnown && hasFailed) return <FailureView onRetry={() => teamAccount.refreshWorkspaces()} />;
  if (!isKnown) {
    return (
      <div className={styles.list}>
        <ShimmerBox height={66} radius={12} />
        <ShimmerBox height={66} radius={12} />
      </div>
    );
  }
  return (
    <ul className={styles.list}>
      {[...workspaces.filter(isCurrent), ...workspaces.filter((each) => !isCurrent(each))].map((workspace) => (
        <li key={workspace.teamId}>
          <WorkspaceRow workspace={workspace} isCurrent={isCurrent(workspace)} onTap={() => choose(workspace)} />
        </li>
      ))}
    </ul>
  );
}
