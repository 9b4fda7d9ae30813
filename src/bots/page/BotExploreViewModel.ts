import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import type { BotGroup, ExploreBotGroups } from "../botRequests";
import type { BotSection } from "../lists/BotSection";

/** The group that holds the user's own bots, wherever the service puts it. */
export const myBotsGroupUid = "my_bots";

/** Which group of the catalogue is shown. */
export class BotExploreViewModel extends Notifier {
  selectedGroupIndex = 0;

  constructor() {
    super();
    const { eventTracker, userBotsManager } = services;
    eventTracker.reportEvent("bots_explore_show");
    void userBotsManager.loadExploreBots();
    void userBotsManager.ownBots.open();
  }

  changeMainGroup(index: number): void {
    this.selectedGroupIndex = index;
    this.notifyListenersSafely();
  }
}

/** The main groups. The user's own bots come second unless the service says otherwise. */
export function mainGroupsOf({ groups }: ExploreBotGroups): readonly BotGroup[] {
  if (groups.some(({ uid }) => uid === myBotsGroupUid)) return groups;
  return [...groups.slice(0, 1), { uid: myBotsGroupUid, name: text("myBotsTab") }, ...groups.slice(1)];
}

export function sectionsOf({ botGroupRelation }: ExploreBotGroups, groupUid: string): BotSection[] {
  return botGroupRelation
    .filter(({ parentGroup }) => parentGroup.uid === groupUid)
    .map(({ group, botList }) => ({ title: group.name, bots: botList, isDetailed: true }));
}
