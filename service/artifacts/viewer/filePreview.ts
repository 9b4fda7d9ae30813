/*
 * Shows a mind map that the app supplies and lets its picture be saved. The button appears once
 * the map is on the stage, because asking for the picture needs a frame there.
 */
import { askApp } from "./app";
import { documentWith } from "./drawnDocument";
import { Stage } from "./Stage";

const stage = new Stage(document.querySelector("#stage")!);
const save = document.querySelector("button")!;

async function open(): Promise<void> {
  const { type, content } = await askApp("getFilePreviewerMessage");
  if (type !== "mindmap") return;
  await stage.show(await documentWith("mindMap", String(content)), "Mind map");
  save.hidden = false;
}

save.addEventListener("click", async () => {
  save.disabled = true;
  const data = await stage.ask("picture");
  // A drawing that failed answers with an empty string, which is not passed on.
  if (typeof data === "string" && data.startsWith("data:image/png;base64,"))
    await askApp("saveImageToGallery", { data });
  save.disabled = false;
});

void open();
