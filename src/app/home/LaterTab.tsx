import { type ComponentType, useEffect, useEffectEvent, useState } from "react";
import { logWarning } from "../../foundation/log/logger";
import { type AreaName, loadArea } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { FailureView } from "../../ui/controls/FailureView";
import { Spinner } from "../../ui/controls/Spinner";
import { openInNewVersion } from "../../ui/pages/openInNewVersion";
import { useHomePage } from "./CurrentHomePage";
import type { HomeTab } from "./HomeTab";
import styles from "./LaterTab.module.css";

type TabContent = ComponentType<{
  /** The address of the web page through which the user came to the service, if this tab was opened because of it. */
  entry: string | undefined;
  /** Whether this is the tab on the screen. */
  isOpen: boolean;
}>;

interface LaterTabProps {
  tab: HomeTab;
  load: () => Promise<{ readonly default: TabContent }>;
  /** The area whose services the tab uses. */
  area: AreaName;
}

/** A tab whose code loads when it is first opened. */
export function LaterTab({ tab, load, area }: LaterTabProps) {
  const home = useHomePage();
  const isOpen = useNotifier(home, ({ currentTab }) => currentTab === tab);
  const entry = useNotifier(home, ({ landingTarget }) =>
    landingTarget?.homeTab === tab ? landingTarget.url : undefined,
  );
  const [state, setState] = useState<"loading" | "failed" | { readonly Content: TabContent }>("loading");

  async function open() {
    try {
      const [chunk] = await Promise.all([load(), loadArea(area)]);
      setState({ Content: chunk.default });
    } catch (error) {
      logWarning("HomePageViewModel", `the tab "${tab}" can't be loaded`, error);
      if (!(await openInNewVersion(`/home?tab=${tab}`))) setState("failed");
    }
  }
  const openAtOnce = useEffectEvent(open);
  useEffect(() => void openAtOnce(), []);

  if (typeof state === "object") return <state.Content entry={entry} isOpen={isOpen} />;
  return (
    <div className={styles.waiting}>
      {state === "failed" ? (
        <FailureView onRetry={open} />
      ) : (
        <span className={styles.late}>
          <Spinner />
        </span>
      )}
    </div>
  );
}
