import { type Codec, RecordError, text } from "../../foundation/record";
import { parseTimeMs, timeMsOrNaN, timeMsToIso } from "../../foundation/values/dates";

/** Milliseconds since the epoch in the app, an ISO 8601 text in the service's JSON. */
export const isoTime: Codec<number> = {
  read(json) {
    const time = timeMsOrNaN(text.read(json));
    if (Number.isNaN(time)) throw new RecordError("expected a date and time");
    return time;
  },
  write: timeMsToIso,
};

/** Like `isoTime`, but a text that is no date reads as 0, since the rest of the record still counts. */
export const lenientIsoTime: Codec<number> = { read: (json) => parseTimeMs(text.read(json)), write: timeMsToIso };
