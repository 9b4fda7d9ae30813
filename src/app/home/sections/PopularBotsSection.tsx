/*
 * Shows the service's popular bots as rows stacked in columns, and opens a chat with the one that
 * is tapped. The list follows the configuration and is cut into columns on each render. "More"
 * leads to the page with the bots to explore.
 */
import type { ChatBot } from "../../../data/records/ChatBot";
import { withoutQuery } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { pages } from "../../../ui/pages/pages";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { Icon } from "../../../ui/theme/Icon";
import { inGroups } from "../inGroups";
import { HomeSection } from "./HomeSection";
import styles from "./PopularBotsSection.module.css";

/**
 * Seven bots, for example, make three columns of three, three and one.
 */
const botsInColumn = 3;

/** Popular bots, in columns that one swipes through. */
export function PopularBotsSection() {
  const text = useTexts();
  const bots = useNotifier(services.appContentConfigManager.popularBots) ?? [];
  // Past this point there is at least one bot, and the groups are never empty, so the first bot of
  // each column can lend it its key.
  if (bots.length === 0) return null;
  return (
    <HomeSection title={text("popularBots")} onMore={() => pages.push("/bot_explore")}>
      <ul className={styles.columns} aria-label={text("popularBots")}>
        {inGroups(bots, botsInColumn).map((column) => (
          <li key={column[0]!.uid} className={styles.column}>
            {column.map((bot) => (
              <PopularBotRow key={bot.uid} bot={bot} />
            ))}
          </li>
        ))}
      </ul>
    </HomeSection>
  );
}

function PopularBotRow({ bot }: { bot: ChatBot }) {
  const { uid, name, description, logoUrl = "" } = bot;
  // Stands in for a logo that can't be loaded. While the logo is still loading, its place stays
  // empty.
  const missing = <Icon name="v3/line/browser_planet" size={18} />;
  function open() {
    services.eventTracker.reportEvent("new_home_bot_click", { type: uid });
    // Hands over the record along with the id, as the list has it already. The tap doesn't wait
    // for the chat to open.
    void services.openChat({ botUid: uid, bot });
  }
  // The logo's cache key leaves out the query, so the same picture keeps its key when only the
  // query of its address changes.
  return (
    <TapOpacity className={styles.bot} onTap={open}>
      <span className={styles.logo}>
        <NetworkImageView
          url={logoUrl}
          cacheKey={withoutQuery(logoUrl)}
          width={52}
          height={52}
          fit="fill"
          placeholder={null}
          errorView={missing}
        />
      </span>
      <span className={styles.words}>
        <span className={styles.name} dir="auto">
          {name}
        </span>
        <span className={styles.description} dir="auto">
          {description}
        </span>
      </span>
    </TapOpacity>
  );
}
