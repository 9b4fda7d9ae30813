/*
 * Shows the messages of a conversation to choose from, above a bar that tells how many are chosen
 * and starts the film. The page holds no choice of its own: the list works on page.selection, and
 * the page listens to that for the count and to the view model for busy. A tap on the button runs
 * createVideo(), whose busy flag comes back here and makes the list inert until the work ends.
 */
import { useState } from "react";
import { MakeItMoreChatContext } from "../../../chat/page/messages/pictures/MakeItMoreChatContext";
import { MessageSelectionList } from "../../../chat/share/MessageSelectionList";
import { builtInPersonaBot } from "../../../data/records/builtInPersonaBot";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../../ui/controls/page/TopBar";
import { useElementSize } from "../../../ui/controls/useElementSize";
import type { PageProps, ParametersOf } from "../../../ui/pages/routes";
import { useBackHandler } from "../../../ui/pages/usePage";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./MakeItMoreSelectionPage.module.css";
import { MakeItMoreSelectionViewModel } from "./MakeItMoreSelectionViewModel";

export const model = (place: ParametersOf<"/make_it_more/selection">) => new MakeItMoreSelectionViewModel(place);

/** Lets the user choose which messages of a conversation become a film. */
export default function MakeItMoreSelectionPage({
  model: page,
}: PageProps<"/make_it_more/selection", MakeItMoreSelectionViewModel>) {
  const text = useTexts();
  // Kept from the first render, so that the list gets the same bot each time.
  const [bot] = useState(builtInPersonaBot);
  // The list gets the measured height of the bar plus 16 as its bottomSpace: a bar of 120 gives
  // 136.
  const [lower, { height: lowerHeight }] = useElementSize<HTMLDivElement>();
  const count = useNotifier(page.selection, ({ chosenIds }) => chosenIds.length);
  const busy = useNotifier(page, ({ busy }) => busy);
  // Reads page.busy when it is called, not the value from the last render, so it is right even
  // between a change and the next render.
  useBackHandler(() => page.busy);
  return (
    <AppPageFrame top={<TopBar title={text("chooseToGenerate")} />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.messages} inert={busy}>
        <MakeItMoreChatContext value={true}>
          <MessageSelectionList selection={page.selection} bot={bot} bottomSpace={lowerHeight + 16} />
        </MakeItMoreChatContext>
      </div>
      <div ref={lower} className={styles.lower} data-lower-bar>
        <p role="status">
          {count > 0 && <Icon name="v3/line/check" size={16} />}
          {count > 0 ? text("selectedCount", { count }) : text("selectAtLeastOne")}
        </p>
        <AppPillButton
          label={text("createVideo")}
          size="large"
          width="100%"
          icon={<Icon name="v5/icon/nav_video" size={24} />}
          disabled={count === 0}
          busy={busy}
          onTap={() => page.createVideo()}
        />
      </div>
    </AppPageFrame>
  );
}
