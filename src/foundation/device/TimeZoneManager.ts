/** Not in all browsers yet. `Intl` takes 10 ms and more at its first use, which the start would wait for. */
const { Temporal } = globalThis as { readonly Temporal?: { readonly Now: { timeZoneId(): string } } };

/** The user's time zone, as the service wants to hear it. */
export class TimeZoneManager {
  /**
   * The zone and its distance to UTC in minutes, positive in the west: "Europe/Berlin;-120". It is worked out at every
   * read, since an open page may outlive a journey or the end of summer time.
   */
  get text(): string {
    const zone = Temporal?.Now.timeZoneId() ?? Intl.DateTimeFormat().resolvedOptions().timeZone;
    return `${zone};${new Date().getTimezoneOffset()}`;
  }
}
