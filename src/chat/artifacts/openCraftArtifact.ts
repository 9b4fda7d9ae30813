import { pages } from "../../ui/pages/pages";
import { openChat } from "../openChat";
import { showArtifactHomeSheet } from "./showArtifactHomeSheet";

/** From the wish for an artifact to its chat, or to the starred ones. */
export async function openCraftArtifact(): Promise<void> {
  const choice = await showArtifactHomeSheet();
  if (choice?.type === "favoriteList") void pages.push("/collected_artifacts");
  else if (choice) void openChat({ initialInput: { text: choice.text, skill: "artifacts" }, opensArtifact: true });
}
