/*
 * Shows one starred artifact as a page of its own. `model` builds the view model from the stored
 * artifact alone, without a block, so its text is fetched from the artifact's address when the
 * framed page asks for it. The component then only places the title, the actions and the frame
 * around that model.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import type { PageProps } from "../../ui/pages/routes";
import { ArtifactActions } from "./ArtifactActions";
import { ArtifactDetailViewModel } from "./ArtifactDetailViewModel";
import { ArtifactView } from "./ArtifactView";
import type { Artifact } from "./artifactCalls";

/**
 * Takes the same shape that the view model's `kept` returns, so both must change together.
 */
export const model = ({ artifact }: { artifact: Artifact }) => new ArtifactDetailViewModel({ artifact });

/** One of the starred artifacts. */
export default function ArtifactDetailPage({ model }: PageProps<"/artifact_detail", ArtifactDetailViewModel>) {
  const title = useNotifier(model, ({ title }) => title);
  return (
    <AppPageFrame
      top={<TopBar title={title} actions={<ArtifactActions model={model} />} />}
      background="var(--colorPair_FFFFFF_222425)"
    >
      <ArtifactView model={model} />
    </AppPageFrame>
  );
}
