/*
 * Connects the view model to the viewer's frame: the page in it calls `methods` to get the
 * artifact, and a failure offers a retry through the model.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { type ArtifactDetailViewModel, artifactPageAddress } from "./ArtifactDetailViewModel";
import { ViewerFrame } from "./ViewerFrame";

/** The service's page that shows an artifact. */
export function ArtifactView({ model }: { model: ArtifactDetailViewModel }) {
  const title = useNotifier(model, ({ title }) => title);
  const hasFailed = useNotifier(model, ({ hasFailed }) => hasFailed);
  // The address is the same for every artifact, so the page depends on `methods` to learn what to
  // draw.
  return (
    <ViewerFrame
      frame={model.frame}
      url={artifactPageAddress()}
      title={title}
      methods={model.methods}
      hasFailed={hasFailed}
      onRetry={() => model.retry()}
    />
  );
}
