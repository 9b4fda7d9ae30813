import type { ListPlace } from "./FrameHistory";
import type { PageProgress, PageQuestion } from "./frameMessages";
import { askForPage, endWithoutPage, stopPage } from "./frameRequests";
import { PageIframe } from "./PageIframe";

/** A page on its way into a frame. The former one stays until it's there. */
export class ComingPage {
  readonly question: PageQuestion;
  readonly listPlace: ListPlace;
  readonly asked: string;
  /** As in `FrameEntry`. */
  readonly ledBy: string | undefined;
  page: PageIframe | undefined;
  /** The host's name for it. */
  #id: string | undefined;
  #isWanted = true;

  constructor(question: PageQuestion, listPlace: ListPlace, asked: string, ledBy: string | undefined) {
    this.question = question;
    this.listPlace = listPlace;
    this.asked = asked;
    this.ledBy = ledBy;
  }

  /** Returns how it has ended if it leads to no page. */
  async lead(box: Element): Promise<PageProgress | undefined> {
    const { id, address } = await askForPage(this.question);
    this.#id = id;
    if (!this.#isWanted) {
      void stopPage(id);
      return undefined;
    }
    this.page = new PageIframe(address);
    this.page.putInto(box);
    return endWithoutPage(id, () => this.#isWanted);
  }

  /** The page is there. */
  arrive(): void {
    this.#isWanted = false;
  }

  giveUp(): void {
    this.#isWanted = false;
    this.page?.remove();
    if (this.#id) void stopPage(this.#id);
  }
}
