import { type Codec, isObject, RecordError } from "../../foundation/record";

/** An object that a record carries without looking into it. */
export const jsonObject: Codec<Readonly<Record<string, unknown>>> = {
  read(json) {
    if (!isObject(json)) throw new RecordError("expected an object");
    return json;
  },
  write: (value) => value,
};
