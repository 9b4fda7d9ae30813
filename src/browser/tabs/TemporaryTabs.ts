import type { TabPage } from "../../data/records/TabPage";
import type { TabEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { FrameEntry } from "../../ui/web/FrameHistory";
import { isSearchAnswersAddress, searchIdOf } from "../../ui/web/searchAddresses";
import type { TabChange } from "./BrowserTabRepository";

/** Searches stand among the tabs in the setting, by their ids behind this word. */
const searchWord = "search ";
const isSearch = (kept: string) => kept.startsWith(searchWord);

/**
 * What browsing beside a temporary chat would leave behind: the tabs and searches that end with the chat, and what older
 * tabs have shown meanwhile. The device keeps a list of the former, since the app can end before the chat does.
 */
export class TemporaryTabs {
  readonly #chat = services.temporaryChat;
  /** What older tabs have gone through beside the chat. They forget it with the chat. */
  readonly #passing = new Map<number, TabChange>();

  /** A tab that was opened beside a chat which is over. */
  hasEnded(tab: number): boolean {
    return !this.#chat.isOn && isTemporary(tab);
  }

  /** An older tab: nothing is stored of what it shows beside the chat. */
  isPassing(tab: number): boolean {
    return this.#chat.isOn && !isTemporary(tab);
  }

  pass(tab: number, change: TabChange): void {
    this.#passing.set(tab, { ...this.#passing.get(tab), ...change });
  }

  asShown(tab: TabEntity): TabEntity {
    return { ...tab, ...this.#passing.get(tab.id) };
  }

  /** Returns whether an older tab has shown anything. */
  forgetPassing(): boolean {
    const { size } = this.#passing;
    this.#passing.clear();
    return size > 0;
  }

  /** A tab that has just been made. */
  add(tab: number): void {
    if (this.#chat.isOn) void writeSetting("temporaryTabs", [...readSetting("temporaryTabs"), `${tab}`]);
  }

  /** The service's page lists each new search in the history. One that was opened again was there `before`. */
  async noteSearches(pages: readonly FrameEntry[], before: readonly TabPage[] = []): Promise<void> {
    const asked = pages.filter(({ asked }) => isSearchAnswersAddress(asked) && !searchIdOf(asked));
    const made = asked.filter(({ asked }) => !before.some(({ originUrl }) => originUrl === asked));
    const searches = made.flatMap(({ address }) => searchIdOf(address) ?? []).map((id) => searchWord + id);
    const known = readSetting("temporaryTabs");
    if (searches.some((each) => !known.includes(each))) {
      await writeSetting("temporaryTabs", [...new Set([...known, ...searches])]);
    }
  }

  /** The chat is over: the service forgets its searches, and its tabs close one after the other. */
  async end(close: (tab: number) => Promise<void>): Promise<void> {
    const kept = readSetting("temporaryTabs");
    for (const search of kept.filter(isSearch)) void forgetSearch(search);
    for (const tab of kept.filter((each) => !isSearch(each))) {
      await close(Number(tab));
      await noteForgotten(tab);
    }
  }
}

const isTemporary = (tab: number) => readSetting("temporaryTabs").includes(`${tab}`);

/** One that the service doesn't hear of now is forgotten with the app's next start. */
async function forgetSearch(search: string): Promise<void> {
  const isGone = await services.searchQueryService.sessions.forget(search.slice(searchWord.length));
  if (isGone) await noteForgotten(search);
}

async function noteForgotten(gone: string): Promise<void> {
  const others = readSetting("temporaryTabs").filter((each) => each !== gone);
  await writeSetting("temporaryTabs", others);
}
