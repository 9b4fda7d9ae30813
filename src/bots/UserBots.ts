import type { ChatBot } from "../data/records/ChatBot";

/** The user's bots, and all others that the device has seen. Each change makes a new object. */
export interface UserBots {
  /** The favourites, in the order in which they got their stars. */
  readonly pinned: readonly ChatBot[];
  /** The bots used last, the latest first. */
  readonly recent: readonly ChatBot[];
  /** The bots that the service recommends to the user. */
  readonly featured: readonly ChatBot[];
  /** A deleted bot stays known, since its chats stay, but stands in no list. */
  readonly botsByUid: ReadonlyMap<string, ChatBot>;
}

export interface ListedUids {
  readonly recent: readonly string[];
  readonly featured: readonly string[];
}

export function createUserBots(known: readonly ChatBot[], { recent, featured }: ListedUids): UserBots {
  const botsByUid = new Map(known.map((bot) => [bot.uid, bot]));
  const offered = (uids: readonly string[]) =>
    [...new Set(uids)].flatMap((uid) => botsByUid.get(uid) ?? []).filter(({ deleted }) => !deleted);
  const lastUse = ({ lastMessageInfo }: ChatBot) => lastMessageInfo?.lastMessageTime ?? 0;
  const pinTime = ({ userAction }: ChatBot) => userAction?.actionPinnedTime ?? 0;
  return {
    pinned: [...botsByUid.values()]
      .filter((bot) => isFavorite(bot) && !bot.deleted)
      .sort((left, right) => pinTime(left) - pinTime(right)),
    recent: offered(recent).sort((left, right) => lastUse(right) - lastUse(left)),
    featured: offered(featured),
    botsByUid,
  };
}

export function isFavorite({ userAction }: ChatBot): boolean {
  return userAction?.actionPinned ?? false;
}

export function uidsOf(bots: readonly ChatBot[]): string[] {
  return bots.map(({ uid }) => uid);
}
