import type { MessageItemViewModel } from "../../../chat/MessageItemViewModel";
import { photoTypeOf } from "../../../data/uploads/photoTypeOf";
import { MessageType } from "../../../foundation/enumerations";
import { readPicture } from "../../../foundation/pictures/readPicture";
import { withoutQuery } from "../../../foundation/requests/webAddresses";
import { text } from "../../../l10n/texts";
import { files } from "../../../platform/files";
import { drawCard } from "./drawCard";
import { endingPresets } from "./endingPresets";
import { readFilm } from "./keptFilm";
import { type ImageClip, MakeItMoreVideoProject } from "./MakeItMoreVideoProject";
import { makeItMoreMusicTracks } from "./musicTracks";

/**
 * Puts a film together from these messages, with the music and the ending that the user has chosen for it before, or
 * the first ones. Fails when one of the pictures can't be loaded.
 */
export async function projectFromMessages(
  conversationId: string,
  messages: readonly MessageItemViewModel[],
): Promise<MakeItMoreVideoProject> {
  const project = new MakeItMoreVideoProject(conversationId);
  const film = await readFilm(conversationId);
  project.track = makeItMoreMusicTracks.find(({ title }) => title === film.track) ?? project.track;
  project.clips = await Promise.all(messages.map((message, index) => clipOf(message, `${project.folder}/${index}`)));
  const [you, answer] = film.ending ?? endingPresets[0]!.map((line) => text(line));
  await project.setEnding(you && answer ? [you, answer] : undefined);
  return project;
}

async function clipOf({ content, text }: MessageItemViewModel, path: string): Promise<ImageClip> {
  const isPicture = content.type === MessageType.qaImageResp;
  const picture = isPicture
    ? await readPicture(content.imageUrl, withoutQuery(content.imageUrl))
    : await drawCard("you", text);
  // The picture's address may say another type, or none.
  const type = await photoTypeOf(picture);
  const file = `${path}.${type?.replace(/^image\//, "").replace(/\W.*/, "") || "file"}`;
  await files.write(file, picture);
  return { path: file, taskImageUid: isPicture ? content.imageTaskId : undefined };
}
