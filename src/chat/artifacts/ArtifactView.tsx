import { useNotifier } from "../../foundation/useNotifier";
import { FailureView } from "../../ui/controls/FailureView";
import { TsWebView } from "../../ui/web/TsWebView";
import { type ArtifactDetailViewModel, artifactPageAddress } from "./ArtifactDetailViewModel";
import styles from "./ArtifactView.module.css";

/** The service's page that shows an artifact. */
export function ArtifactView({ model }: { model: ArtifactDetailViewModel }) {
  const title = useNotifier(model, ({ title }) => title);
  const hasFailed = useNotifier(model, ({ hasFailed }) => hasFailed);
  return (
    <div className={styles.view}>
      <TsWebView frame={model.frame} url={artifactPageAddress()} title={title} methods={model.methods} />
      {hasFailed && (
        <div className={styles.failure}>
          <FailureView onRetry={() => model.retry()} />
        </div>
      )}
    </div>
  );
}
