/*
 * Keeps the lists and the index of the one in front, and turns taps and holds on tiles into pages
 * and menus. A list asks for nothing until `open` first gets it; from then on it is in `#opened`
 * and looks again when the page comes to the top or the app resumes. The lists are disposed
 * together with the view model.
 */
import { Notifier } from "../../foundation/Notifier";
import { lifeCycle } from "../../platform/lifeCycle";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { resultPictures } from "../engine/GenerationRecord";
import { shareResults } from "../results/keepResults";
import { showResultMenu } from "../results/showResultMenu";
import { deleteRun } from "./deleteRun";
import { GenerationHistoryType } from "./GenerationHistoryType";
import { HistoryList } from "./HistoryList";
import type { HistoryTile } from "./historyRows";
import { openHistoryTile } from "./openHistoryTile";

/** All that the account's runs have made, in three lists. */
export class GenerationHistoryViewModel extends Notifier {
  /**
   * `tab` counts in this order: all is 0, image 1, video 2.
   */
  readonly lists = Object.values(GenerationHistoryType).map((type) => new HistoryList(type));
  readonly #opened = new Set<HistoryList>();
  /** Which list is in front. */
  tab: number;

  constructor(type: GenerationHistoryType, { onTop }: Pick<PageHandle, "onTop">) {
    super();
    this.tab = this.lists.findIndex((list) => list.type === type);
    // Called when either value changes, so it checks both: a page that comes to the top while the
    // app isn't resumed asks only once it is.
    const lookAgain = () => {
      if (onTop.value && lifeCycle.state.value === "resumed") for (const list of this.#opened) void list.lookAgain();
    };
    this.onDispose(onTop.subscribe(lookAgain), lifeCycle.state.subscribe(lookAgain));
    for (const list of this.lists) this.onDispose(() => list.dispose());
  }

  /** A list is asked for when it is first seen. */
  open(list: HistoryList): void {
    if (this.#opened.has(list)) return;
    this.#opened.add(list);
    void list.refresh();
  }

  turnTo(tab: number): void {
    this.tab = tab;
    this.notifyListenersSafely();
  }

  readonly openTile = (tile: HistoryTile): void => {
    void openHistoryTile(tile, this.lifetime);
  };

  readonly openMenu = ({ run, picture }: HistoryTile): void => {
    // `asRecord` gives a run the task's id as its own while `imageToolsId` is undefined, so equal
    // ids mark that state.
    if (run.id === run.createInfo?.taskUid) return; // the service doesn't know it yet
    // Undefined where the run has no result at that place; the menu then gets no `share`.
    const made = resultPictures(run)[picture];
    showResultMenu(run.id, {
      share: made && (() => shareResults([made.url])),
      remove: () => deleteRun(run),
    });
  };
}
