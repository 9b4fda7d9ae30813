import { AppBotUid } from "../../foundation/enumerations";
import type { ChatBotEntity } from "../tables/coreTables";

/** The user's bot lists, and every bot that the device has seen. */
export interface UserBots {
  readonly pinned: readonly ChatBotEntity[];
  readonly recent: readonly ChatBotEntity[];
  readonly featured: readonly ChatBotEntity[];
  /** Offered for a photo. They are never stored. */
  readonly imageBots: readonly ChatBotEntity[];
  readonly botsByUid: ReadonlyMap<string, ChatBotEntity>;
}

/** Every listed bot is known by its uid too, except for the persona, which comes with the app. */
export function createUserBots({
  imageBots = [],
  ...given
}: Omit<UserBots, "imageBots"> & Partial<UserBots>): UserBots {
  const listed = [...given.pinned, ...given.recent, ...given.featured, ...imageBots];
  const known = listed.filter(({ botUid }) => botUid !== AppBotUid.persona).map((bot) => [bot.botUid, bot] as const);
  return { ...given, imageBots, botsByUid: new Map([...given.botsByUid, ...known]) };
}

export function describeUserBots({ pinned, recent, featured }: UserBots): string {
  const uids = (bots: readonly ChatBotEntity[]) => bots.map(({ botUid }) => botUid).join(",");
  return `UserBots{pinned: [${uids(pinned)}], recent: ${uids(recent)}, featured: ${uids(featured)}`;
}
