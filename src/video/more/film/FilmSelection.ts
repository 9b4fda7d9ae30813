import { ChatMessageList } from "../../../chat/ChatMessageList";
import type { MessageItemViewModel } from "../../../chat/MessageItemViewModel";
import { MessageSelection } from "../../../chat/share/MessageSelection";
import { selectableMessages } from "../chat/steps";
import { keepFilm, readFilm } from "./keptFilm";

/** Which messages of a conversation are in its film, and with which words. The device keeps both. */
export class FilmSelection extends MessageSelection {
  readonly #conversationId: string;
  /** Resolves when the messages have been loaded. */
  readonly loaded: Promise<void>;

  constructor(conversationId: string) {
    const list = new ChatMessageList(conversationId);
    let isKnown = false;
    const listed = {
      subscribe: list.subscribe,
      row: (id: string) => list.row(id),
      get shownIds() {
        return isKnown ? selectableMessages(list.shownItems).map(({ id }) => id) : [];
      },
    };
    super(listed, { canEdit: true });
    this.#conversationId = conversationId;
    this.onDispose(() => list.dispose());
    this.loaded = Promise.all([readFilm(conversationId), list.load()]).then(([{ leftOut, words }]) => {
      isKnown = true;
      this.restore(leftOut, words);
      this.subscribe(() => void this.keep());
    });
  }

  get chosen(): readonly MessageItemViewModel[] {
    return this.chosenIds.map((id) => this.row(id));
  }

  /** Stores the choice after each change, and before the film is made: a device that was full may have room by then. */
  keep(): Promise<boolean> {
    return keepFilm(this.#conversationId, { leftOut: this.leftOutIds, words: this.ownWords });
  }
}
