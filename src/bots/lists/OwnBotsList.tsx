/*
 * Draws the user's bots as one section with the persona at its head. The persona is looked up in
 * `userBots`, while the rows, the load state and the paging belong to the shared `ownBots`, so a
 * change in either place is drawn. Mounting the list loads nothing: the view models of the pages
 * start the first load, and from here only the retry and the footer ask for bots.
 */
import type { Ref } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import type { KeyedListHandle } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { BotListState } from "./BotListState";
import { BotSections } from "./BotSections";

interface OwnBotsListProps {
  onOpen: (bot: ChatBot) => unknown;
  /** The bots stand on cards, with their descriptions. */
  isDetailed?: boolean;
  ref?: Ref<KeyedListHandle>;
}

/** The persona, which counts as the user's own, and the bots that they have made. */
export function OwnBotsList({ onOpen, isDetailed = false, ref }: OwnBotsListProps) {
  const text = useTexts();
  const { ownBots, userBots } = services.userBotsManager;
  const state = useNotifier(ownBots, ({ state }) => state);
  const bots = useNotifier(ownBots, ({ rows }) => rows) ?? [];
  // The `!` relies on `botsByUid` holding the persona at each render.
  const persona = useNotifier(userBots, ({ value }) => value.botsByUid.get(AppBotUid.persona)!);
  const section = { bots: [persona, ...bots], isDetailed, swipe: "own" } as const;
  // `hasBots` follows the load state, since the persona keeps the section from ever being empty.
  return (
    <BotListState hasBots={state === "loaded"} state={state} onRetry={() => ownBots.refresh()}>
      <BotSections
        ref={ref}
        sections={[section]}
        onOpen={onOpen}
        onCards={isDetailed}
        ariaLabel={text("myBotsTab")}
        footer={<LoadMoreFooter controller={ownBots.paging} onLoad={() => ownBots.loadMore()} />}
      />
    </BotListState>
  );
}
