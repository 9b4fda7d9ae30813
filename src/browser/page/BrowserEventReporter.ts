import { services } from "../../foundation/services";

const longestAddress = 300;

/** Reports what users do on a page of the browser, with the address that it shows. */
export class BrowserEventReporter {
  readonly #addressOf: () => string;

  constructor(addressOf: () => string) {
    this.#addressOf = addressOf;
  }

  report(name: string, parameters: Readonly<Record<string, string>> = {}): void {
    if (services.temporaryChat.isOn) return; // it would tell what was read there
    const url = this.#addressOf().slice(0, longestAddress);
    services.eventTracker.reportEvent(name, { ...parameters, url });
  }
}
