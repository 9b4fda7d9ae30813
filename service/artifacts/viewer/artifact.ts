/*
 * Shows one artifact, as a drawing on the stage or as its source text. If the page embeds a
 * published artifact, that is shown at once. Otherwise the app is asked again and again, with the
 * growing code on view, until the text is complete and the preview is tried. Polling and the app's
 * mode switch share the current artifact and the content last drawn, so switching back needn't
 * draw the same content twice.
 */
import { artifactsIn, type WrittenArtifact } from "../../../src/chat/artifacts/writtenArtifacts";
import { answerApp, askApp } from "./app";
import { drawnDocument } from "./drawnDocument";
import { Stage } from "./Stage";

/** How often the page looks for more of what is being written, in ms. */
const pause = 400;

const place = document.querySelector<HTMLElement>("#stage")!;
const code = document.querySelector<HTMLElement>("#code")!;
const stage = new Stage(place);
const published = document.querySelector("#artifact")?.textContent;

let artifact: WrittenArtifact | undefined;
/** The text that stands on the stage. */
let drawn: string | undefined;

function stored(text: unknown): WrittenArtifact {
  // isComplete comes after the spread to win over the JSON, since polling goes on until it is
  // true.
  return { ...(JSON.parse(String(text)) as WrittenArtifact), isComplete: true };
}

function turn(isPreview: boolean): void {
  place.hidden = !isPreview;
  code.hidden = isPreview;
}

/** Shows the preview or the code, and returns whether it's the preview. Some artifacts are only code. */
async function show(isPreview: boolean): Promise<boolean> {
  const page = isPreview && artifact && drawn !== artifact.content ? await drawnDocument(artifact) : undefined;
  // No new page can also mean that this content is on the stage already, so an earlier drawing
  // counts as a preview too.
  const isDrawn = isPreview && (page !== undefined || drawn !== undefined);
  turn(isDrawn);
  if (page === undefined) return isDrawn;
  drawn = artifact!.content;
  await stage.show(page, artifact!.name);
  return isDrawn;
}

async function follow(): Promise<void> {
  for (;;) {
    const { source, content } = await askApp("getArtifactMessage");
    if (!source) return; // the app tells why
    artifact = source === "artifact" ? stored(content) : [...artifactsIn(String(content)).values()][0];
    if (!artifact) return;
    // Measured before the text grows: a reader within 40 pixels of the end is kept there, one who
    // scrolled up isn't moved.
    const isAtEnd = code.scrollTop + code.clientHeight > code.scrollHeight - 40;
    if (code.textContent !== artifact.content) code.textContent = artifact.content;
    if (artifact.isComplete) break;
    turn(false);
    if (isAtEnd) code.scrollTop = code.scrollHeight;
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
  code.scrollTop = 0;
  await askApp("artifactPreviewModeChange", { previewMode: await show(true) });
}

if (published) {
  artifact = stored(published);
  code.textContent = artifact.content;
  void show(true);
} else {
  answerApp("setArtifactPreviewMode", (isPreview) => void show(isPreview === true));
  void follow();
}
