import type { MessageItemViewModel } from "../../../chat/MessageItemViewModel";
import { photoTypeOf } from "../../../data/uploads/photoTypeOf";
import { MessageType } from "../../../foundation/enumerations";
import { readPicture } from "../../../foundation/pictures/readPicture";
import { text } from "../../../l10n/texts";
import { files } from "../../../platform/files";
import { drawCard } from "./drawCard";
import { endingPresets } from "./endingPresets";
import { type ImageClip, MakeItMoreVideoProject } from "./MakeItMoreVideoProject";

/** A film of these messages, with an ending. Fails when one of their pictures can't be had. */
export async function projectFromMessages(messages: readonly MessageItemViewModel[]): Promise<MakeItMoreVideoProject> {
  const project = new MakeItMoreVideoProject();
  project.clips = await Promise.all(messages.map((message, index) => clipOf(message, `${project.folder}/${index}`)));
  const [you, answer] = endingPresets[0]!;
  await project.setEnding([text(you), text(answer)]);
  return project;
}

async function clipOf({ content, text }: MessageItemViewModel, path: string): Promise<ImageClip> {
  const isPicture = content.type === MessageType.qaImageResp;
  const picture = isPicture
    ? await readPicture(content.imageUrl, content.imageUrl.split("?", 1)[0]!)
    : await drawCard("you", text);
  // The service's address may tell another type, or none.
  const type = await photoTypeOf(picture);
  const file = `${path}.${type?.replace(/^image\//, "").replace(/\W.*/, "") || "file"}`;
  await files.write(file, picture);
  return { path: file, taskImageUid: isPicture ? content.imageTaskId : undefined };
}
