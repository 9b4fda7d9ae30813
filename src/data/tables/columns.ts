import { type Codec, integer, RecordError, text } from "../../foundation/record";

/** A truth value, stored as 0 or 1. */
export const truth: Codec<boolean> = { read: (stored) => integer.read(stored) !== 0, write: Number };

/** A member of an enumeration, stored as its position. */
export function position<Member>(members: Readonly<Record<string, Member>>): Codec<Member> {
  const list = Object.values(members);
  return {
    read(stored) {
      const index = integer.read(stored);
      if (!(index in list)) throw new RecordError(`expected a number below ${list.length}`);
      return list[index]!;
    },
    write: (member) => list.indexOf(member),
  };
}

/** A record or list, stored as JSON text. */
export function jsonText<T>(codec: Codec<T>): Codec<T> {
  return {
    read: (stored) => codec.read(parseJson(text.read(stored))),
    write: (value) => JSON.stringify(codec.write(value)),
  };
}

/** The parser's own error quotes the text, which is private. */
export function parseJson(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    throw new RecordError("expected JSON");
  }
}

/** A column whose damage doesn't cost the row. */
export interface RecoveringCodec<T> extends Codec<T> {
  /** Returns what stands in its place, and reports it by the row's id, never by the stored text. */
  recover(stored: unknown, id: unknown, error: unknown): T;
}
