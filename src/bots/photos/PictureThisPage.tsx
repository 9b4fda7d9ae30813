/*
 * Offers a list of bots for a photo and hands the chosen one to `askAboutPhoto`, which opens the
 * camera and then the chat. The bots and their load state come from the user bots manager, so bots
 * that it already holds are shown at once. Loading begins when the page is mounted, and the retry
 * runs the same list's loader again.
 */
import { useEffect } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { BotListState } from "../lists/BotListState";
import { askAboutPhoto } from "./askAboutPhoto";
import styles from "./PictureThisPage.module.css";

/** Lists the bots that know about what a photo shows. For the chosen one the user then takes a photo. */
export default function PictureThisPage() {
  const text = useTexts();
  const { imageBots, imageBotList } = services.userBotsManager;
  const bots = useNotifier(imageBots);
  const state = useNotifier(imageBotList.state);
  // `void` makes the effect return undefined, because React would take any other result for a
  // clean-up function. The empty list of dependencies limits the call to mounting.
  useEffect(() => void services.userBotsManager.loadImageBots(), []);
  // `hasBots` is also true during a load, so that the three shimmer rows can appear in the list.
  // When a load ends without bots it turns false, and `BotListState` decides from the state what
  // to show.
  return (
    <AppPageFrame top={<TopBar />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.content}>
        <h1 className={styles.title}>{text("identifyQuestion")}</h1>
        <BotListState
          hasBots={bots.length > 0 || state === "loading"}
          state={state}
          onRetry={() => imageBotList.run()}
          emptyText={text("noRelatedBots")}
        >
          <ul className={styles.bots} aria-busy={bots.length === 0}>
            {bots.length === 0 && [1, 2, 3].map((row) => <ShimmerBox key={row} height={62} radius={16} />)}
            {bots.map((bot) => (
              <li key={bot.uid}>
                <PictureThisBotRow bot={bot} />
              </li>
            ))}
          </ul>
        </BotListState>
      </div>
    </AppPageFrame>
  );
}

function PictureThisBotRow({ bot }: { bot: ChatBot }) {
  // `||` and not `??`, so that an empty icon address also gives way to the logo. With neither, the
  // row has only its label.
  const picture = bot.iconUrl || bot.logoUrl;
  return (
    <TapOpacity className={styles.bot} throttle={200} onTap={() => askAboutPhoto(bot)}>
      {picture && <NetworkImageView url={picture} width={28} height={28} placeholder={null} errorView={null} />}
      <span className={styles.label} dir="auto">
        {bot.displayText || bot.name}
      </span>
    </TapOpacity>
  );
}
