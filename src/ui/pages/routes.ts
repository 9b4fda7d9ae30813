import type { ComponentType } from "react";
import type { AreaName } from "../../foundation/services";
import type { QueryCodecs } from "./query";
import type { PageHandle, PageModel } from "./StackEntry";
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
 *
 * The page's file exports its component as default and, if it has a view model, what makes that:
 *
 *   export const model = (parameters: ParametersOf<"/chat">) => new ChatViewModel(parameters);
 *   export default function ChatPage({ model: chat }: PageProps<"/chat", ChatViewModel>) { … }
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it by declaration merging
export interface Routes {}

export type Path = keyof Routes & string;

type Of<P extends Path, Kind extends string> = Routes[P] extends Readonly<Record<Kind, infer Value>> ? Value : unknown;
type QueryOf<P extends Path> = Of<P, "query">;
type MemoryOf<P extends Path> = Of<P, "memory">;
export type ParametersOf<P extends Path> = QueryOf<P> & MemoryOf<P>;
/** What the component of a page with a view model gets. Any other one gets `ParametersOf<P>`. */
export type PageProps<P extends Path, Model extends PageModel> = ParametersOf<P> & { readonly model: Model };
export type ResultOf<P extends Path> = Routes[P] extends { result: infer Result } ? Result : undefined;

/** What a call names beside the path: nothing, when the page can do without parameters. */
export type PageArguments<P extends Path> =
  Record<never, never> extends ParametersOf<P> ? [parameters?: ParametersOf<P>] : [parameters: ParametersOf<P>];

/** What a page's file exports. */
export type PageChunk<Parameters> =
  | { readonly default: ComponentType<Parameters>; readonly model?: undefined }
  | {
      // biome-ignore lint/suspicious/noExplicitAny: any component fits the model that stands beside it
      readonly default: ComponentType<Parameters & { readonly model: any }>;
      /** Called once, when the page opens. The model is disposed of when the page is gone. */
      readonly model: (parameters: Parameters, page: PageHandle) => PageModel;
    };

interface WithQuery<Query> {
  readonly query: QueryCodecs<Query>;
}
interface WithMemory<Memory> {
  /** After a reload, from what the page had kept for the same account. Without an answer the address leads home. */
  readonly restore: (kept: unknown) => Memory | undefined;
}

export type Route<P extends Path> = {
  /** Loads the page's code: `() => import("./page/ChatPage")`. */
  readonly page: () => Promise<PageChunk<ParametersOf<P>>>;
  /** The areas whose services the page uses. They are loaded before it shows. */
  readonly areas?: readonly AreaName[];
  /** Whether signed-out users may see the page. */
  readonly open?: true | ((parameters: QueryOf<P>) => boolean);
  /** The page that lies below when the address is opened by itself. */
  readonly parent?: Path;
  readonly transition?: PageTransition;
  /**
   * Runs once, before anything is loaded. Another location that it returns is opened instead. A page for debug builds
   * has `() => (isDebugBuild() ? undefined : "/home")`.
   */
  readonly guard?: (parameters: QueryOf<P>) => string | undefined;
} & (unknown extends QueryOf<P> ? { readonly query?: undefined } : WithQuery<QueryOf<P>>) &
  (Record<never, never> extends MemoryOf<P> ? Partial<WithMemory<MemoryOf<P>>> : WithMemory<MemoryOf<P>>);

export type RouteTable = { readonly [P in Path]?: Route<P> };
