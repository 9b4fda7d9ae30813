import type { LocalService } from "../Call";
import type { User } from "../State";
import type { Table } from "../Store";
import { type Access, type Bot, fieldsOf, releasedAt } from "./Bot";
import { BotScript, furtherBots } from "./BotScript";
import { firstOwnBots } from "./localBots";

interface Version {
  readonly fields: Bot["fields"];
  readonly at: string;
}

/** A bot that a user has made. */
export interface MadeBot {
  readonly uid: string;
  readonly ownerUid: string;
  /** As it was saved last. Only its maker has it so. */
  readonly draft: Version;
  /** As all others have it, if they may. */
  readonly published: Version;
  readonly access: Access;
  readonly group: string;
  readonly chats: number;
}

/** Those that somebody has saved. */
export function savedBots({ state }: LocalService): Table<MadeBot> {
  return state.table("madeBots");
}

/** Those that each user has made before the first sign-in. */
function firstBotsOf({ appOrigin, control }: LocalService, user: User): MadeBot[] {
  const further = furtherBots("own", control.of(BotScript).own).map((bot) => ({ ...bot, access: "only_me" as const }));
  return [...firstOwnBots, ...further].map((bot) => {
    const prompt = `You are “${bot.name}”. ${bot.description}`;
    const version = { fields: { ...fieldsOf(appOrigin, bot), prompt }, at: releasedAt };
    const { access, group, chats } = bot;
    const uid = `${bot.uid}-${user.uid}`;
    return { uid, ownerUid: user.uid, draft: version, published: version, access, group, chats };
  });
}

/** All that the user has made, the newest first. */
export function madeBotsOf(service: LocalService, user: User): MadeBot[] {
  const first = firstBotsOf(service, user);
  const saved = new Map(
    savedBots(service)
      .entries()
      .filter(([, { ownerUid }]) => ownerUid === user.uid),
  );
  const later = [...saved.values()].filter(({ uid }) => !first.some((bot) => bot.uid === uid)).reverse();
  return [...later, ...first.map((bot) => saved.get(bot.uid) ?? bot)];
}

export function findMadeBot(service: LocalService, uid: string): MadeBot | undefined {
  const saved = savedBots(service).get(uid);
  if (saved) return saved;
  const owner = service.state.users.entries().find(([userUid]) => uid.endsWith(`-${userUid}`))?.[1];
  return owner && firstBotsOf(service, owner).find((bot) => bot.uid === uid);
}

/** The bot as this user has it, or nothing if its maker keeps it. */
export function seenBy(service: LocalService, viewer: User | undefined, made: MadeBot): Bot | undefined {
  const { uid, ownerUid, draft, published, access, group, chats } = made;
  const owner = service.state.users.get(ownerUid);
  const isOwn = viewer?.uid === ownerUid;
  if (!owner || (!isOwn && access === "only_me")) return undefined;
  const { fields, at } = isOwn ? draft : published;
  return { uid, fields, group, creator: owner.name ?? "", chats, owner, access, changedAt: at };
}
