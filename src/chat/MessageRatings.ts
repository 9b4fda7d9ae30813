import type { MessageLikeStatus } from "../foundation/enumerations";
import { ValueStream } from "../platform/ValueStream";

/** How the account has rated answers in this run of the app, by their item ids. */
export class MessageRatings extends ValueStream<ReadonlyMap<string, MessageLikeStatus>> {
  constructor() {
    super(new Map());
  }

  rate(itemId: string, rating: MessageLikeStatus): void {
    this.set(new Map([...this.value, [itemId, rating]]));
  }
}
