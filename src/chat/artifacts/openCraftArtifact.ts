import { pages } from "../../ui/pages/pages";
import { openChat } from "../openChat";
import { showArtifactHomeSheet } from "./showArtifactHomeSheet";

/** From the wish for an artifact to its chat, perhaps by way of the starred ones. */
export async function openCraftArtifact(): Promise<void> {
  const choice = await showArtifactHomeSheet();
  if (choice?.type === "create") {
    await openChat({ initialInput: { text: choice.text, skill: "artifacts" }, opensArtifact: true });
  } else if (choice && (await pages.push("/collected_artifacts"))) await openCraftArtifact();
}
