/*
 * Opens a sheet with the bots that can be mentioned and resolves with the one tapped. The search
 * runs on the device: each keystroke stores the keyword together with the bots known at that
 * moment, and `pickerSections` filters them. The tapped bot goes to `sheet.close`, which ends the
 * promise that `showBotPicker` has returned.
 */
import { useState } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SearchField } from "../../ui/controls/SearchField";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { BotListState } from "../lists/BotListState";
import { BotSections } from "../lists/BotSections";
import { pickerSections } from "./pickerSections";
import styles from "./showBotPicker.module.css";

/** Lets the user choose a bot to mention in a chat with the given one. Returns undefined when they choose none. */
export function showBotPicker(botUid: string): Promise<ChatBot | undefined> {
  // Not awaited, so the sheet opens at once with the bots already known and takes in the newer
  // ones when they arrive.
  void services.userBotsManager.refreshFromRemote();
  return showAppSheet<ChatBot>(<BotPicker botUid={botUid} />, {
    title: text("mentionBot"),
    heightFactor: 0.9,
    background: "var(--colorPair_FFFFFF_1B1C1D)",
  });
}

function BotPicker({ botUid }: { botUid: string }) {
  const text = useTexts();
  const sheet = usePage();
  const { lists, userBots } = services.userBotsManager;
  const state = useNotifier(lists.state);
  const latest = useNotifier(userBots);
  // Between two keystrokes the found bots stay the same, so that no row moves under the finger.
  const [search, setSearch] = useState({ keyword: "", bots: latest });
  const { keyword } = search;
  // Without a keyword the list follows each refresh. With one it keeps to the bots stored at the
  // last keystroke.
  const sections = pickerSections(keyword ? search.bots : latest, botUid, keyword);
  // A search needs no request, so with a keyword the state counts as "loaded" and a refresh that
  // runs or fails does not disturb the results. The keyword is also the key of the list, so each
  // search begins with a new one.
  return (
    <div className={styles.picker}>
      <div className={styles.search}>
        <SearchField value={keyword} onChange={(keyword) => setSearch({ keyword, bots: latest })} />
      </div>
      <BotListState
        hasBots={sections.length > 0}
        state={keyword ? "loaded" : state}
        onRetry={() => lists.run()}
        emptyText={text(keyword ? "noRelatedBots" : "noRecentBots")}
        emptyPicture="v3/other/bot_not_found"
      >
        <BotSections
          key={keyword}
          sections={sections}
          onOpen={(bot) => sheet.close(bot)}
          ariaLabel={text("mentionBot")}
        />
      </BotListState>
    </div>
  );
}
