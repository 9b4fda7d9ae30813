import type { ChatBot } from "../data/records/ChatBot";

/** A star, which makes a bot a favourite, as the user has tapped it in this run of the app. */
interface Star {
  wanted: boolean;
  /** The star as the service has it. It shows again if the service refuses the wanted one. */
  accepted: ChatBot["userAction"];
  /** Answers to requests from before this time may not know of the star. Infinite while it's being sent. */
  settledAt: number;
}

interface StarredBots {
  find(uid: string): ChatBot | undefined;
  show(bot: ChatBot): void;
  /** Sends the star to the service. Returns whether the service has accepted it. */
  send(uid: string, mark: boolean): Promise<boolean>;
}

/** Sends the user's taps on stars. Of several taps the last one counts, also against answers from before it. */
export class BotStars {
  readonly #bots: StarredBots;
  readonly #stars = new Map<string, Star>();

  constructor(bots: StarredBots) {
    this.#bots = bots;
  }

  /**
   * Shows the star at once, and takes it back if the service refuses. Returns true once the service has answered, and
   * false at once when an earlier tap is still being sent: this one follows it.
   */
  async mark(bot: ChatBot, mark: boolean): Promise<boolean> {
    const { uid } = bot;
    const known = this.#bots.find(uid) ?? bot;
    this.#bots.show(withStar(known, mark));
    const sending = this.#stars.get(uid);
    if (sending?.settledAt === Number.POSITIVE_INFINITY) {
      sending.wanted = mark;
      return false;
    }
    const star: Star = { wanted: mark, accepted: known.userAction, settledAt: Number.POSITIVE_INFINITY };
    this.#stars.set(uid, star);
    while (star.wanted !== (star.accepted?.actionPinned ?? false)) {
      const latest = this.#bots.find(uid)!;
      const { wanted } = star;
      if (await this.#bots.send(uid, wanted)) star.accepted = latest.userAction;
      else if (star.wanted === wanted) {
        star.wanted = !wanted;
        this.#bots.show({ ...this.#bots.find(uid)!, userAction: star.accepted });
      }
    }
    star.settledAt = performance.now();
    return true;
  }

  /** The bots of an answer asked for at `askedAt`. Stars that weren't settled by then stay as they are here. */
  corrected(bots: readonly ChatBot[], askedAt: number): readonly ChatBot[] {
    const isOutdated = ({ uid }: ChatBot) => (this.#stars.get(uid)?.settledAt ?? -1) >= askedAt;
    return bots.map((bot) => (isOutdated(bot) ? { ...bot, userAction: this.#bots.find(bot.uid)?.userAction } : bot));
  }
}

export function withStar(bot: ChatBot, mark: boolean): ChatBot {
  const none = { actionAdded: false, actionLike: false, actionUsed: false };
  return { ...bot, userAction: { ...none, ...bot.userAction, actionPinned: mark, actionPinnedTime: Date.now() } };
}
