/*
 * Queues messages and offers one at a time as `current`. `show` starts the chain only when nothing
 * is on screen; from then on two nested timers carry it, one until the toast begins to close and
 * one until the next takes its place, and it ends when the queue is empty.
 */
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { IconName } from "../theme/icons";

export type ToastType = "success" | "warning" | "error";

export interface ToastOptions {
  type?: ToastType;
  /** In place of the type's own icon. */
  icon?: IconName;
  place?: "top" | "bottom";
}

export interface Toast extends Required<ToastOptions> {
  readonly message: string;
  /** On its way out. */
  readonly closed: boolean;
}

const shown = 2000;
const fading = 200;

/** Shows short notes one after another, in the order in which they came. */
export class Toaster extends Notifier {
  readonly #waiting: Toast[] = [];
  current: Toast | undefined;

  show(message: string, { type = "success", icon, place = "bottom" }: ToastOptions = {}): void {
    logInfo("toast", `show toast: ${message} ToastType.${type}`);
    const typeIcon = type === "success" ? "v3/line/toast_check" : "v3/line/toast_warning";
    this.#waiting.push({ message, type, icon: icon ?? typeIcon, place, closed: false });
    // A fading toast still counts as current, so a new one waits instead of starting a second
    // chain of timers.
    if (!this.current) this.#showNext();
  }

  #showNext(): void {
    this.current = this.#waiting.shift();
    this.notifyListenersSafely();
    if (!this.current) return;
    setTimeout(() => {
      // A copy, so that the toast handed out before stays unchanged.
      this.current = { ...this.current!, closed: true };
      this.notifyListenersSafely();
      setTimeout(() => this.#showNext(), fading);
    }, shown);
  }
}
