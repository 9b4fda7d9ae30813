import type { AppConfigRecord } from "../data/records/config/AppConfigRecord";

/** What the service sends empty counts as not sent, so that it never wipes out what the user sees. */
export function withoutEmpty(config: AppConfigRecord): AppConfigRecord {
  const isEmpty = (value: unknown) => typeof value === "object" && Object.keys(value as object).length === 0;
  return Object.fromEntries(Object.entries(config).filter(([, value]) => !isEmpty(value)));
}
