import { loadArea } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { choosePhoto } from "./choosePhoto";

/** Has the user choose a photo for a template and opens its page, which begins by itself where a photo is enough. */
export async function startWorkflow(template: string): Promise<void> {
  // Nobody has tapped when a link from outside leads here: the photo can be chosen on the page.
  if (!navigator.userActivation.isActive) return void pages.push("/image_workflow", { template });
  await loadArea("files");
  const photo = await choosePhoto();
  if (photo) void pages.push("/image_workflow", { template, photo });
}
