import { use, useEffect } from "react";
import { overlays } from "../../ui/overlay/showOverlay";
import { pages } from "../../ui/pages/pages";
import { CurrentPage } from "../../ui/pages/usePage";
import { useMessageRowContext } from "../page/messages/MessageRowContext";
import type { ArtifactBlock } from "./ArtifactBlock";
import { openArtifact } from "./openArtifact";

/** Opens the first artifact of a chat that was begun for it, unless the user has turned to something else. */
export function useOpeningByItself(block: ArtifactBlock): void {
  const { live } = useMessageRowContext();
  const page = use(CurrentPage);
  const chat = live?.chat;
  useEffect(() => {
    if (!chat?.opensArtifact) return;
    chat.opensArtifact = false;
    if (pages.top === page && !pages.isOpening && overlays.modal.length === 0) openArtifact(block, chat.artifacts);
  }, [block, chat, page]);
}
