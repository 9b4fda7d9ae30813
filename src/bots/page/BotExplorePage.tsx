/*
 * Shows the catalogue with a row of group chips above two stacked panels. A tap on a chip stores
 * its index in the view model, and from that index the page works out the group's uid, the panel
 * and the sections. One panel serves the groups of the catalogue in turn, the other holds the
 * user's own bots. The view model starts both loads when it is made, so the page only listens and
 * offers the retry.
 */
import { useRef } from "react";
import { CreateBotEntryCard } from "../../chat/CreateBotEntryCard";
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import type { KeyedListHandle } from "../../ui/controls/lists/KeyedList";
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
import styles from "./BotExplorePage.module.css";
import { BotExploreViewModel, mainGroupsOf, myBotsGroupUid, sectionsOf } from "./BotExploreViewModel";

export const model = () => new BotExploreViewModel();

/**
 * Both panels open bots through this, so a tap on one of the user's own bots is reported with the
 * same event.
 */
const openBot = (bot: ChatBot) => openBotFromList("bots_explore_bot_click", bot);

/** The catalogue: a row of groups, and the bots of the chosen one. */
export default function BotExplorePage({ model: explore }: PageProps<"/bot_explore", BotExploreViewModel>) {
  const text = useTexts();
  const { catalogue, exploreGroups } = services.userBotsManager;
  const state = useNotifier(catalogue.state);
  const offered = useNotifier(exploreGroups);
  const selected = useNotifier(explore, ({ selectedGroupIndex }) => selectedGroupIndex);
  // One handle for each panel, in the order of the panels below.
  const lists = [useRef<KeyedListHandle>(null), useRef<KeyedListHandle>(null)] as const;
  // The index counts in this list, after the user's own group has been put in. With A and B from
  // the service the list is A, my_bots, B, and index 2 means B.
  const groups = offered ? mainGroupsOf(offered) : [];
  const groupUid = groups[selected]?.uid ?? "";
  // Groups other than the user's own share panel 0. Their uid is the key of `BotSections` there,
  // so a change of group builds a new list and does not keep the scroll position of the last one.
  const panel = groupUid === myBotsGroupUid ? 1 : 0;

  // Moves only the list in view, because the hidden panel keeps its own position.
  const scrollToTop = () => lists[panel].current?.glideToStart();
  return (
    <AppPageFrame
      top={
        // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: a short cut for fingers
        <div className={styles.top} onClick={scrollToTop}>
          <TopBar title={text("bots")} actions={<CreateBotButton />} />
        </div>
      }
    >
      <SearchEntry own={false} />
      <BotListState hasBots={offered !== undefined} state={state} onRetry={() => catalogue.run()} onCards>
        <GroupChips groups={groups} selected={selected} onSelect={(index) => explore.changeMainGroup(index)} />
        <TabPanels selected={panel}>
          <BotSections
            key={groupUid}
            ref={lists[0]}
            sections={offered ? sectionsOf(offered, groupUid) : []}
            onOpen={openBot}
            onCards
            ariaLabel={groups[selected]?.name ?? ""}
          />
          <OwnBotsList ref={lists[1]} onOpen={openBot} isDetailed />
        </TabPanels>
      </BotListState>
      <CreateBotEntryCard from="explorePage" />
    </AppPageFrame>
  );
}
