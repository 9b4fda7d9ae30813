/*
 * Shows three lists of the user's bots in stacked panels under a row of chips. The chosen index
 * lives in the view model, which also starts the refresh when it is made; chips and panels both
 * follow that index. The recent and the favourite bots come from the shared `userBots` and its
 * loader `lists`, the user's own bots from `OwnBotsList`. A tap on a bot in any of the three goes
 * through one handler and is reported with the same event.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import type { PageProps } from "../../ui/pages/routes";
import { CreateBotButton } from "../editor/CreateBotButton";
import { BotListState } from "../lists/BotListState";
import { BotSections } from "../lists/BotSections";
import { GroupChips } from "../lists/GroupChips";
import { OwnBotsList } from "../lists/OwnBotsList";
import { openBotFromList } from "../lists/openBotFromList";
import { TabPanels } from "../lists/TabPanels";
import { SearchEntry } from "../search/SearchEntry";
import { MyBotsViewModel } from "./MyBotsViewModel";

export const model = () => new MyBotsViewModel();

const openBot = (bot: ChatBot) => openBotFromList("my_bots_bot_click", bot);

/** The bots that the user used last, those that they have made, and their favourites. */
export default function MyBotsPage({ model: myBots }: PageProps<"/my_bot_list", MyBotsViewModel>) {
  const text = useTexts();
  const selected = useNotifier(myBots, ({ selectedTab }) => selectedTab);
  // The order has to match the panels below, since chips and panels are tied together only by
  // their index.
  const tabs = [
    { uid: "recent", name: text("recent") },
    { uid: "my_bots", name: text("myBotsTab") },
    { uid: "favorite", name: text("favoritesTab") },
  ];
  return (
    <AppPageFrame
      top={<TopBar title={text("myBots")} actions={<CreateBotButton />} />}
      background="var(--colorPair_FFFFFF_1B1C1D)"
    >
      <SearchEntry own />
      <GroupChips groups={tabs} selected={selected} onSelect={(index) => myBots.selectTab(index)} />
      <TabPanels selected={selected}>
        <RecentBots />
        <OwnBotsList onOpen={openBot} />
        <FavoriteBots />
      </TabPanels>
    </AppPageFrame>
  );
}

/**
 * The persona is taken out before the bots are counted, so a user who has talked to nobody else
 * gets the text for an empty list.
 */
function RecentBots() {
  const text = useTexts();
  const { lists, userBots } = services.userBotsManager;
  const state = useNotifier(lists.state);
  const bots = withoutPersona(useNotifier(userBots).recent);
  return (
    <BotListState hasBots={bots.length > 0} state={state} onRetry={() => lists.run()} emptyText={text("noRecentBots")}>
      <BotSections sections={[{ bots, swipe: "favorite" }]} onOpen={openBot} ariaLabel={text("recent")} />
    </BotListState>
  );
}

/** The persona comes first, with or without a star. */
function FavoriteBots() {
  const text = useTexts();
  const { lists, userBots } = services.userBotsManager;
  const state = useNotifier(lists.state);
  const { pinned, botsByUid } = useNotifier(userBots);
  // A starred persona is also in `pinned`. Taking it out there keeps it from standing in the list
  // twice, which would give two rows with one uid.
  const bots = [botsByUid.get(AppBotUid.persona)!, ...withoutPersona(pinned)];
  // The persona alone gives a length of 1, so only a length above 1 proves that there are
  // favourites to show during a load or after a failure. Once loaded, the persona may stand alone.
  return (
    <BotListState hasBots={bots.length > 1 || state === "loaded"} state={state} onRetry={() => lists.run()}>
      <BotSections sections={[{ bots, swipe: "favorite" }]} onOpen={openBot} ariaLabel={text("favoritesTab")} />
    </BotListState>
  );
}

/**
 * Gives a new array and leaves the shared list as it is.
 */
function withoutPersona(bots: readonly ChatBot[]): readonly ChatBot[] {
  return bots.filter(({ uid }) => uid !== AppBotUid.persona);
}
