import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import type { PageMethods } from "../../ui/web/neighbours";
import { TsWebView } from "../../ui/web/TsWebView";
import type { WebFrame } from "../../ui/web/WebFrame";
import styles from "./ViewerFrame.module.css";

interface ViewerFrameProps {
  frame: WebFrame;
  url: string;
  title: string;
  methods: PageMethods;
  /** The page is there, but has nothing to show. */
  hasFailed?: boolean;
  onRetry?: () => void;
}

/** A page of the service that draws what the app hands it. Elsewhere it stays empty, so no failure leads out of the app. */
export function ViewerFrame({ frame, hasFailed = false, onRetry = () => frame.reload(), ...view }: ViewerFrameProps) {
  const text = useTexts();
  const isMissing = useNotifier(frame, ({ failure, progress }) => failure !== undefined && progress === "loaded");
  return (
    <div className={styles.view}>
      {!isMissing && <TsWebView frame={frame} {...view} />}
      {(isMissing || hasFailed) && (
        <div className={styles.failure}>
          <FailureView text={isMissing ? text("networkErrorCheckConnection") : undefined} onRetry={onRetry} />
        </div>
      )}
    </div>
  );
}
