import { type Codec, RecordError, text } from "../../foundation/record";

/** Milliseconds since the epoch in the app, an ISO 8601 text in the service's JSON. */
export const isoTime: Codec<number> = {
  read(json) {
    const iso = text.read(json);
    const time = /^\d{4}-\d\d-\d\d/.test(iso) ? Date.parse(iso) : Number.NaN;
    if (Number.isNaN(time)) throw new RecordError("expected a date and time");
    return time;
  },
  write: (time) => (time === undefined ? undefined : new Date(time).toISOString()),
};
