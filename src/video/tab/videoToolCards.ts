import { pickPhotoAttachment } from "../../generation/photos/pickPhotoAttachment";
import type { ToolCard } from "../../generation/tools/ToolCards";
import { toolPictures } from "../../generation/tools/toolPictures";
import { text } from "../../l10n/texts";
import { pages } from "../../ui/pages/pages";

/** The service's web pages about what a card offers. For a user who came through one, the card has a tip. */
const entries = {
  textToVideo: ["image-tools/text-to-video", "ai-models/pixverse-ai"],
  hailuo: ["ai-models/hailuo-ai"],
  imageToVideo: ["image-tools/animate-a-picture"],
} as const;

/** The cards at the top of the video tab. `entry` is the web page through which the user came. */
export function videoToolCards(entry = ""): readonly ToolCard[] {
  const cameFrom = (subject: keyof typeof entries) => entries[subject].some((page) => entry.includes(page));
  const tipFor = (isNew: boolean, name: string) => (isNew ? text("startWith", { name }) : undefined);
  return [
    {
      key: "textToVideo",
      title: text("textToVideoTool"),
      picture: toolPictures.textToVideo,
      tip: tipFor(
        cameFrom("textToVideo") || cameFrom("hailuo"),
        text(cameFrom("hailuo") ? "videoModelHailuo" : "textToVideo"),
      ),
      open: (hadTip) => {
        const model = hadTip && cameFrom("hailuo") ? "minimax" : "kling"; // the tip has announced that one
        return openVideoPage({ model_type: model, task_type: "text_to_video" });
      },
    },
    {
      key: "imageToVideo",
      title: text("imageToVideoTool"),
      picture: toolPictures.imageToVideo,
      tip: tipFor(cameFrom("imageToVideo"), text("imageToVideo")),
      open: animatePicture,
    },
    {
      key: "effects",
      title: text("creativeEffects"),
      picture: toolPictures.effects,
      open: () => openVideoPage({ model_type: "pixverse" }),
    },
  ];
}

function openVideoPage(payload: object, photo?: Awaited<ReturnType<typeof pickPhotoAttachment>>) {
  return pages.push("/ai_video", {
    payload: JSON.stringify(payload),
    openedFromHistory: false,
    ...(photo && { photo }),
  });
}

/** Call it right in the tap. */
async function animatePicture(): Promise<void> {
  const home = pages.current;
  const photo = await pickPhotoAttachment();
  if (photo && home === pages.current) void openVideoPage({ model_type: "kling", task_type: "image_to_video" }, photo);
}
