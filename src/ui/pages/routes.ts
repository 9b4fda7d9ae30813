import type { ComponentType } from "react";
import type { QueryCodecs } from "./query";
import type { PageTransition } from "./transitions";

/**
 * The app's pages by path. An area declares its own where it has them:
 *
 *   declare module "../ui/pages/routes" {
 *     interface Routes {
 *       "/browser/search": { query: { currentUrl: string } };
 *       "/select_voice": { memory: { options?: VoiceOptions }; result: Voice };
 *       "/history": {};
 *     }
 *   }
 *
 * `query` is what stands in the address, `memory` what travels beside it. Callers and the page itself see both as one:
 * `pages.push("/browser/search", { currentUrl })`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it by declaration merging
export interface Routes {}

export type Path = keyof Routes & string;

type Of<P extends Path, Kind extends string> = Routes[P] extends Readonly<Record<Kind, infer Value>> ? Value : unknown;
type QueryOf<P extends Path> = Of<P, "query">;
type MemoryOf<P extends Path> = Of<P, "memory">;
export type ParametersOf<P extends Path> = QueryOf<P> & MemoryOf<P>;
export type ResultOf<P extends Path> = Routes[P] extends { result: infer Result } ? Result : undefined;

/** What a call names beside the path: nothing, when the page can do without parameters. */
export type PageArguments<P extends Path> =
  Record<never, never> extends ParametersOf<P> ? [parameters?: ParametersOf<P>] : [parameters: ParametersOf<P>];

interface WithQuery<Query> {
  readonly query: QueryCodecs<Query>;
}
interface WithMemory<Memory> {
  /** After a reload, from what the page had kept (`PageHandle.keep`). Without an answer the address leads home. */
  readonly restore: (kept: unknown) => Memory | undefined;
}

export type Route<P extends Path> = {
  /** Loads the page's code. */
  readonly page: () => Promise<ComponentType<ParametersOf<P>>>;
  /** The areas whose services the page uses. They are loaded before it shows. */
  readonly areas?: readonly string[];
  /** The page that lies below when the address is opened by itself. */
  readonly parent?: Path;
  readonly transition?: PageTransition;
  /** Runs once, before anything is loaded. Another location that it answers is opened instead. */
  readonly guard?: (parameters: QueryOf<P>) => string | undefined;
  /** Tells pages of one address apart, so that none is taken for another user's. */
  readonly identity?: () => string;
} & (unknown extends QueryOf<P> ? { readonly query?: undefined } : WithQuery<QueryOf<P>>) &
  (Record<never, never> extends MemoryOf<P> ? Partial<WithMemory<MemoryOf<P>>> : WithMemory<MemoryOf<P>>);

export type RouteTable = { readonly [P in Path]?: Route<P> };
