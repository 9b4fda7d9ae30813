import { Notifier } from "../../foundation/Notifier";
import { Allowance } from "../../foundation/values/Allowance";
import { onNextFrame } from "../../platform/frames";

/** How many changes are told of at once within five seconds. Further ones wait for so long, in ms. */
const mostChanges = 20;
const slowTurn = 500;

/** For what a page can change on and on, while all of the app follows, draws and writes it down. */
export class PacedNotifier extends Notifier {
  readonly #changes = new Allowance(mostChanges, 5000);
  #isNotifying = false;

  /** At most once for each drawn frame. */
  notifySoon(): void {
    if (this.#isNotifying) return;
    this.#isNotifying = true;
    const notify = () => {
      this.#isNotifying = false;
      this.notifyListenersSafely();
    };
    if (this.#changes.take()) onNextFrame(notify);
    else setTimeout(notify, slowTurn);
  }
}
