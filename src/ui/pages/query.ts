/** How one parameter of a page stands in its address. Reading is strict: an address that says nonsense opens nothing. */
export interface QueryCodec<T> {
  /** The values that the address has for the key: none when it is missing, several when it is repeated. */
  read(values: readonly string[]): T;
  write(value: T): readonly string[];
}

export type QueryCodecs<Parameters> = { readonly [Name in keyof Parameters]-?: QueryCodec<Parameters[Name]> };

function single<T>(read: (value: string) => T): QueryCodec<T> {
  return {
    read(values) {
      const value = values.at(-1);
      if (value === undefined) throw new Error("A parameter is missing.");
      return read(value);
    },
    write: (value) => [String(value)],
  };
}

export const queryText = single((value) => value);

export const queryInteger = single((value) => {
  if (!/^[+-]?\d+$/.test(value)) throw new Error(`"${value}" is no whole number.`);
  return Number(value);
});

export const queryFlag = single((value) => {
  if (value !== "true" && value !== "false") throw new Error(`Cannot convert "${value}" into a bool.`);
  return value === "true";
});

/** A web address, kept as its text. */
export const queryAddress = single((value) => new URL(value).href);

/** One of the members' wire texts. */
export function queryMember<Text extends string>(members: Readonly<Record<string, Text>>): QueryCodec<Text> {
  return single((value) => {
    const member = Object.values(members).find((text) => text === value);
    if (member === undefined) throw new Error(`"${value}" is none of ${Object.values(members).join(", ")}.`);
    return member;
  });
}

/** The key once for each text. */
export const queryTexts: QueryCodec<readonly string[]> = { read: (values) => values, write: (value) => value };

export function optionalQuery<T>(codec: QueryCodec<T>): QueryCodec<T | undefined> {
  return {
    read: (values) => (values.length ? codec.read(values) : undefined),
    write: (value) => (value === undefined ? [] : codec.write(value)),
  };
}

/** Reads as the given value when it is missing, and is written only when it differs. */
export function queryWithDefault<T>(codec: QueryCodec<T>, standard: T): QueryCodec<T> {
  return {
    read: (values) => (values.length ? codec.read(values) : standard),
    write: (value) => (value === undefined || value === standard ? [] : codec.write(value)),
  };
}

const keyOf = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

export function readQuery<Parameters>(codecs: QueryCodecs<Parameters>, query: URLSearchParams): Parameters {
  const entries = Object.entries<QueryCodec<unknown>>(codecs);
  return Object.fromEntries(
    entries.map(([name, codec]) => [name, codec.read(query.getAll(keyOf(name)))]),
  ) as Parameters;
}

/** The path with its query, whose keys are the parameters' names in kebab case. */
export function writeLocation<Parameters>(
  path: string,
  codecs: QueryCodecs<Parameters>,
  parameters: Partial<Parameters>,
): string {
  const query = new URLSearchParams();
  for (const [name, codec] of Object.entries<QueryCodec<unknown>>(codecs)) {
    const value = (parameters as Record<string, unknown>)[name];
    for (const text of codec.write(value)) query.append(keyOf(name), text);
  }
  return query.size ? `${path}?${query}` : path;
}
