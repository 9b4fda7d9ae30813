import { logError } from "./log/logger";

/**
 * Records are plain readonly objects. One description gives a record its type, its reader and its writer:
 *
 *   export const ChatItem = record("ChatItem", {
 *     itemId: text,
 *     parentItemId: optional(text),
 *     type: openEnum(ChatItemType),
 *   });
 *   export type ChatItem = RecordOf<typeof ChatItem>;
 *
 * `ChatItem.read(json)` and `ChatItem.write(item)` translate from and to the service's JSON, whose keys are the
 * field names in snake_case unless `keyed` names another. A copy with changes is a spread, equality is `deepEquals`.
 */
export interface Codec<T> {
  read(json: unknown): T;
  write(value: T): unknown;
}

export type ValueOf<C> = C extends Codec<infer T> ? T : never;

export class RecordError extends Error {
  override readonly name = "RecordError";
}

function expected(kind: string, json: unknown): never {
  const found = json === null ? "null" : Array.isArray(json) ? "a list" : typeof json;
  throw new RecordError(`expected ${kind}, found ${found}`);
}

const asIs = <T>(value: T): unknown => value;

export const text: Codec<string> = {
  read: (json) => (typeof json === "string" ? json : expected("a text", json)),
  write: asIs,
};

export const real: Codec<number> = {
  read: (json) => (typeof json === "number" ? json : expected("a number", json)),
  write: asIs,
};

/** The service may write a whole number with a fraction; the app keeps the integer. */
export const integer: Codec<number> = { read: (json) => Math.trunc(real.read(json)), write: asIs };

export type LongId = number | string;

/** An id of up to 64 bits. What a number can't hold exactly is kept as its digits, and sent as the number that it is. */
export const longId: Codec<LongId> = {
  read: (json) => (typeof json === "string" && /^-?\d+$/.test(json) ? json : integer.read(json)),
  write: (id) => (typeof id === "string" ? JSON.rawJSON(id) : id),
};

/** For an id that another record has as a text. */
export function longIdOf(digits: string): LongId {
  return /^\d{16,}$/.test(digits) ? digits : Number(digits);
}

/** For `JSON.parse`: whole numbers that JavaScript's can't hold become their digits. */
export function keepDigits(_key: string, value: unknown, context?: { readonly source?: string }): unknown {
  const isLong = typeof value === "number" && Number.isInteger(value) && !Number.isSafeInteger(value);
  return isLong ? (context?.source ?? value) : value;
}

export const flag: Codec<boolean> = {
  read: (json) => (typeof json === "boolean" ? json : expected("a truth value", json)),
  write: asIs,
};

/** JSON that a record carries without looking into it. */
export const anyJson: Codec<unknown> = { read: (json) => json, write: asIs };

export function list<T>(item: Codec<T>): Codec<readonly T[]> {
  return {
    read: (json) => (Array.isArray(json) ? json.map((entry) => item.read(entry)) : expected("a list", json)),
    write: (value) => value.map((entry) => item.write(entry)),
  };
}

/** Leaves out what can't be read, so that one malformed entry doesn't cost the others. */
export function lenientList<T>(item: Codec<T>): Codec<readonly T[]> {
  const read = (entry: unknown): T[] => {
    try {
      return [item.read(entry)];
    } catch (error) {
      logError("record", "an unreadable entry is left out", error);
      return [];
    }
  };
  return { ...list(item), read: (json) => (Array.isArray(json) ? json.flatMap(read) : expected("a list", json)) };
}

export function mapOf<T>(item: Codec<T>): Codec<Readonly<Record<string, T>>> {
  const each = (value: object, change: (entry: never) => unknown) =>
    Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, change(entry as never)]));
  return {
    read: (json) => each(isObject(json) ? json : expected("an object", json), item.read) as Record<string, T>,
    write: (value) => each(value, item.write),
  };
}

/** The members of an enumeration with their wire texts. In memory a value is its wire text. */
export type Enumeration = Readonly<Record<string, string>>;
export type Member<E extends Enumeration> = E[keyof E];

/** An enumeration whose unknown texts all become one member. Without that member an unknown text fails the read. */
export function closedEnum<E extends Enumeration>(members: E, unknownMember?: Member<E>): Codec<Member<E>> {
  const texts = new Set<string>(Object.values(members));
  return {
    read(json) {
      if (typeof json === "string" && texts.has(json)) return json as Member<E>;
      if (typeof json === "string" && unknownMember !== undefined) return unknownMember;
      return expected(`one of ${[...texts].join(", ")}`, json);
    },
    write: asIs,
  };
}

/**
 * An enumeration value of the service that keeps a text which this version doesn't know, so that it survives a read
 * and a write unchanged. `knownMember` tells whether it is known.
 */
export type OpenEnumValue<E extends Enumeration> = Member<E> | (string & {});

export function openEnum<E extends Enumeration>(_members: E): Codec<OpenEnumValue<E>> {
  return text as Codec<OpenEnumValue<E>>;
}

export function knownMember<E extends Enumeration>(members: E, value: OpenEnumValue<E>): Member<E> | undefined {
  return Object.values(members).includes(value) ? (value as Member<E>) : undefined;
}

/** A field that can be empty: a missing key or null reads as undefined. */
export interface OptionalCodec<T> extends Codec<T | undefined> {
  readonly optional: true;
}

export function optional<T>(codec: Codec<T>): OptionalCodec<T> {
  return {
    optional: true,
    read: (json) => (json === undefined || json === null ? undefined : codec.read(json)),
    write: (value) => (value === undefined || value === null ? undefined : codec.write(value)),
  };
}

/** A field that reads as missing when it is broken, because the rest of its record is worth having without it. */
export function lenient<T>(codec: Codec<T>): OptionalCodec<T> {
  const field = optional(codec);
  const read = (json: unknown) => {
    try {
      return field.read(json);
    } catch (error) {
      logError("record", "an unreadable field is left out", error);
      return undefined;
    }
  };
  return { ...field, read };
}

/** A field that reads as the given value when its key is missing or null. */
export function withDefault<T>(codec: Codec<T>, value: T): Codec<T> {
  return { read: (json) => (json === undefined || json === null ? value : codec.read(json)), write: codec.write };
}

const wireKeys = new WeakMap<object, string>();

/** Gives a field another JSON key than its name in snake_case. */
export function keyed<C extends Codec<unknown>>(key: string, codec: C): C {
  const copy = { ...codec };
  wireKeys.set(copy, key);
  return copy;
}

type OptionalKeys<F> = { [K in keyof F]: F[K] extends { optional: true } ? K : never }[keyof F];
type Flat<T> = { readonly [K in keyof T]: T[K] };
export type FieldsOf<F> = Flat<
  { [K in Exclude<keyof F, OptionalKeys<F>>]: ValueOf<F[K]> } & { [K in OptionalKeys<F>]?: ValueOf<F[K]> }
>;

export interface RecordCodec<T> extends Codec<T> {
  readonly name: string;
  /** The record as the log shows it. Nothing parses this form. */
  describe(value: T): string;
}
export type RecordOf<C> = ValueOf<C>;

interface RecordOptions {
  /** Whether an empty field is left out of the JSON or written as null. */
  emptyFields?: "omitted" | "null";
}

export function record<F extends Readonly<Record<string, Codec<unknown>>>>(
  name: string,
  fields: F,
  { emptyFields = "omitted" }: RecordOptions = {},
): RecordCodec<FieldsOf<F>> {
  const entries = Object.entries(fields).map(([field, codec]) => ({
    field,
    codec,
    key: wireKeys.get(codec) ?? snakeCase(field),
  }));
  return {
    name,
    read(json) {
      if (!isObject(json)) return expected(`the object ${name}`, json);
      const value: Record<string, unknown> = {};
      for (const { field, codec, key } of entries) {
        try {
          const read = codec.read(json[key]);
          if (read !== undefined) value[field] = read;
        } catch (error) {
          if (error instanceof RecordError) throw new RecordError(`${name}.${field}: ${error.message}`);
          throw error;
        }
      }
      return value as FieldsOf<F>;
    },
    write(value) {
      const json: Record<string, unknown> = {};
      for (const { field, codec, key } of entries) {
        const written = codec.write((value as Record<string, unknown>)[field]);
        if (written !== undefined) json[key] = written;
        else if (emptyFields === "null") json[key] = null;
      }
      return json;
    },
    describe(value) {
      const parts = entries.map(({ field }) => `${field}: ${plain((value as Record<string, unknown>)[field])}`);
      return `${name}(${parts.join(", ")})`;
    },
  };
}

function plain(value: unknown): string {
  return typeof value === "object" && value !== null ? JSON.stringify(value) : String(value ?? null);
}

export function isObject(json: unknown): json is Record<string, unknown> {
  return typeof json === "object" && json !== null && !Array.isArray(json);
}

/** "itemId" becomes "item_id", as the service and the databases write names. */
export function snakeCase(name: string): string {
  return name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);
}
