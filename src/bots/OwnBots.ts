import { type ChatBot, chatBotFromMyBotItem } from "../data/records/ChatBot";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../ui/controls/lists/ServicePages";
import { listMyBots } from "./botRequests";

const limit = 15;

/** The bots that the user has made. */
export class OwnBots extends ServicePages<ChatBot> {
  /** `onPage` gets the bots of each page that has loaded. */
  constructor(onPage: (bots: readonly ChatBot[]) => void) {
    super({ load: listBots, keyOf: ({ uid }) => uid, onPage });
  }

  /** Only takes the bot off the list. The service has deleted it already. */
  remove(uid: string): void {
    this.change(this.rows?.filter((bot) => bot.uid !== uid));
  }
}

async function listBots(offset: number): Promise<ServicePage<ChatBot> | undefined> {
  const reply = await listMyBots({ limit, offset });
  if (commonHandleRespError(reply, false)) return undefined;
  const { items = [], hasNext = false } = reply.data;
  return { rows: items.map(chatBotFromMyBotItem), next: hasNext && items.length ? offset + items.length : undefined };
}
