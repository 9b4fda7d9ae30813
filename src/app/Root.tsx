import { useEffect } from "react";
import type { DatabaseState } from "../data/DatabaseAccess";
import { services } from "../foundation/services";
import { useNotifier } from "../foundation/useNotifier";
import { text as appText, type PlainMessageKey } from "../l10n/texts";
import { useTexts } from "../l10n/useTexts";
import { OverlayLayer } from "../ui/overlay/OverlayLayer";
import { showToast } from "../ui/overlay/showToast";
import { PageStackView } from "../ui/pages/PageStackView";
import { Notice } from "./Notice";
import styles from "./Root.module.css";

interface Obstacle {
  readonly message: PlainMessageKey;
  readonly button: PlainMessageKey;
  readonly onTap: () => unknown;
}

const takeOver = () => services.databaseAccess.takeOver();
const tryAgain = () => services.databaseAccess.tryAgain();

/** For each state in which the app can't use its data: what the user reads, and what the button does. */
const obstacles: Partial<Record<DatabaseState, Obstacle>> = {
  elsewhere: { message: "openElsewhere", button: "openElsewhereUseHere", onTap: takeOver },
  steppedBack: { message: "tabSteppedBack", button: "openElsewhereUseHere", onTap: takeOver },
  noSpace: { message: "deviceFull", button: "retry", onTap: tryAgain },
  newerVersion: { message: "newerVersionStoredData", button: "reload", onTap: () => location.reload() },
};

/** All that the app shows. While there is an obstacle, a notice covers the pages, which stay as they are. */
export function Root() {
  const text = useTexts();
  const { state } = services.databaseAccess;
  const databaseState = useNotifier(state);
  useEffect(() => {
    if (databaseState === "refilled") showToast(appText("storedDataDamaged"), { type: "warning" });
  }, [databaseState]);
  const obstacle = obstacles[databaseState];
  return (
    <>
      <div className={styles.app} inert={obstacle !== undefined}>
        <OverlayLayer>
          <PageStackView />
        </OverlayLayer>
      </div>
      {obstacle && <Notice message={text(obstacle.message)} button={text(obstacle.button)} onTap={obstacle.onTap} />}
    </>
  );
}
