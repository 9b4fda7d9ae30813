import { showAppSheet } from "../../ui/pages/showAppSheet";
import type { ArtifactBlock } from "./ArtifactBlock";
import { ArtifactDetailViewModel } from "./ArtifactDetailViewModel";
import type { ConversationArtifacts } from "./ConversationArtifacts";

/** Shows an answer's artifact above its chat, also while it is written. */
export async function openArtifact(block: ArtifactBlock, artifacts: ConversationArtifacts): Promise<void> {
  const { ArtifactSheet } = await import("./ArtifactSheet");
  const model = new ArtifactDetailViewModel({ block, artifacts });
  await showAppSheet(<ArtifactSheet model={model} />, { heightFactor: 0.95, showClose: false });
}
