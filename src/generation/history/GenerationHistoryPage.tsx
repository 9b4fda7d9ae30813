/*
 * Draws the history as a tab bar above a pager, both made from `history.lists` in the same order.
 * The `tab` of the view model alone says which list is in front: a tap on a label and a turn of
 * the pager both go to `turnTo`, and its notification brings the new index back to both through
 * `useNotifier`.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TabBar } from "../../ui/controls/TabBar";
import { Pager } from "../../ui/pager/Pager";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import styles from "./GenerationHistoryPage.module.css";
import { GenerationHistoryType } from "./GenerationHistoryType";
import { GenerationHistoryViewModel } from "./GenerationHistoryViewModel";
import { HistoryTab } from "./HistoryTab";

/**
 * Where the parameters name no list, the page begins with the one that has everything.
 */
export const model = ({ initType }: ParametersOf<"/ai_image_history">, page: PageHandle) =>
  new GenerationHistoryViewModel(initType ?? GenerationHistoryType.all, page);

/** Everything that the user has had made. It is dark in both themes, as pictures are seen best. */
export default function GenerationHistoryPage({
  model: history,
}: PageProps<"/ai_image_history", GenerationHistoryViewModel>) {
  const text = useTexts();
  const tab = useNotifier(history, ({ tab }) => tab);
  // Looked up by type and not by place, so a label fits its list whatever order the types have.
  const names = { all: text("all"), image: text("imageFile"), video: text("videoTab") };
  return (
    <div className={styles.page}>
      <AppPageFrame top={<TopBar title={text("history")} />} background="#000000">
        <TabBar
          labels={history.lists.map(({ type }) => names[type])}
          selected={tab}
          onSelect={(index) => history.turnTo(index)}
        />
        <Pager page={tab} onTurn={(index) => history.turnTo(index)}>
          {history.lists.map((list) => (
            <HistoryTab key={list.type} history={history} list={list} />
          ))}
        </Pager>
      </AppPageFrame>
    </div>
  );
}
