/** The user's time zone, as the service wants to hear it. */
export class TimeZoneManager {
  /**
   * The zone and its distance to UTC in minutes, positive in the west: "Europe/Berlin;-120". It is worked out at every
   * read, since an open page may outlive a journey or the end of summer time.
   */
  get text(): string {
    return `${Intl.DateTimeFormat().resolvedOptions().timeZone};${new Date().getTimezoneOffset()}`;
  }
}
