/*
 * What the app asks of the host for a frame, and what the app and the host's bridge in a framed page say to each other.
 * The app, the host and the bridge read their types here.
 */

/** `POST /pages`: asks for a way into a page. */
export interface PageQuestion {
  /** The address that the person or the app named. */
  readonly url?: string;
  /** In place of `url`: what a framed page said, as it stands, and the origin that the browser gave with it. */
  readonly leave?: LeaveMessage;
  readonly from?: string;
  /** The page that had led there, when the app opens `url` again. No person has typed it then, either. */
  readonly ledBy?: string | undefined;
  /** That page stands in a frame within the app's one. */
  readonly inner?: boolean;
  /** What the page finds again when one comes back to it. */
  readonly restore?: PagePlace;
  /** For the service's own pages. The host adds the session where the page has a right to it. */
  readonly environment?: PageEnvironment;
  /** As the last opening had it, if its frame was let in. */
  readonly proof?: string | undefined;
}

export interface PagePlace {
  /** Its `history.state`, as JSON. */
  readonly state?: unknown;
  /** How far it was scrolled. */
  readonly y?: number;
}

export interface PageEnvironment {
  /** The app's language, as its addresses name it. */
  readonly locale: string;
  /** What `window.tessorAppEnv` says beside `cookie`. */
  readonly appEnv: Readonly<Record<string, unknown>>;
}

/** The host's answer, which comes before the site's. */
export interface PageOpening {
  readonly id: string;
  /** Leads one frame into the page, once and within a minute. */
  readonly address: string;
  /** The origin that the page then has. */
  readonly origin: string;
  /** The real one behind it. */
  readonly site: string;
  /** Stands for the proof by which the host knows the browser. The address leads by way of it where it's missing. */
  readonly proof: string;
}

/** The answer of `POST /pages/proof`: where a frame gets the proof again. */
export interface ProofOpening {
  readonly address: string;
}

/** `POST /pages/fetch`: what a page of the service has the app fetch, without anything that belongs to the user. */
export interface PageFetch {
  readonly url: string;
  readonly method: "GET" | "POST";
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Only the service's own addresses, also after redirects. */
  readonly trusted?: boolean;
}

/** The host's answer. */
export interface PageFetchAnswer {
  /** 0 when nobody answered: `statusText` says why. */
  readonly status: number;
  readonly statusText: string;
  /** The content's type. */
  readonly type: string;
  readonly body: string;
}

/**
 * `GET /pages/ID`: how far a way into a page has come. A download, a stopped page and an address that is not for frames,
 * such as "market:", leave the frame as it was.
 */
export type PageProgress =
  | { readonly state: "asked" | "shown" | "download" | "stopped" }
  | { readonly state: "outside"; readonly address: string };

/** Why the host has no page to show. "private" are addresses that it asks for nobody, "cookies" is a browser that keeps none. */
export type PageFailure = "silent" | "unreachable" | "certificate" | "private" | "forbidden" | "cookies";

/** From the page of the app's own frame. `path` is what follows the site, which only the host's table tells. */
export type PageMessage =
  /** The page has taken the place of the one before. `id` is that of its opening; a page that reloaded itself has none. */
  | { readonly type: "begun"; readonly id?: string; readonly path: string; readonly state: unknown }
  | { readonly type: "read" | "title"; readonly title: string }
  | { readonly type: "loaded" }
  /** In place of a page. */
  | { readonly type: "failed"; readonly id?: string; readonly path: string; readonly reason: PageFailure }
  /** A frame came without the app's leave, or too late: the app opens what it had asked for anew. */
  | { readonly type: "anew" }
  /** The page wants to be laid out for this many pixels, or with 0 for as many as its frame has. */
  | { readonly type: "width"; readonly width: number }
  /** The page has changed its own address, or the state that belongs to it. */
  | { readonly type: "pushed" | "replaced"; readonly path: string; readonly state: unknown }
  /** The page wants to go this many entries of the app's list forward, or back if it's negative. */
  | { readonly type: "go"; readonly by: number }
  /** A form is on its way to the site. `leave` follows, or "unsent" when it doesn't get there. */
  | { readonly type: "leaving" | "unsent" }
  /** An address for a new window, or one that is not for frames, such as "market:" and "mailto:". */
  | { readonly type: "window" | "outside"; readonly address: string }
  /** What the page wants to share by the phone's own sheet. */
  | { readonly type: "share"; readonly title: string; readonly text: string; readonly url?: string }
  /**
   * At most once for each drawn frame. `canScroll` and `y` speak of what scrolls: the page, or a box in it. `pageY` is
   * for `PagePlace`.
   */
  | { readonly type: "scroll"; readonly y: number; readonly canScroll: boolean; readonly pageY: number }
  /** Where the finger is on the screen: the page itself can move there. */
  | {
      readonly type: "touch";
      readonly phase: "down" | "move" | "up" | "cancel";
      readonly x: number;
      readonly y: number;
      /** By the page's own clock, in ms. */
      readonly time: number;
    }
  | { readonly type: "selection"; readonly text: string }
  /** Answers the same word of the app, and so that the page shows no dialog. */
  | { readonly type: "here" }
  /** A page that is translated has new words, or can be seen again before all of it was. */
  | { readonly type: "untranslated" }
  /** Answers `call`. */
  | { readonly type: "result"; readonly call: number; readonly value?: string; readonly error?: string }
  | PageCall;

/** The page calls one of the app's two bridges. */
export interface PageCall {
  readonly type: "JSBridge" | "TessorJSBridge";
  readonly call: number;
  readonly request: string;
}

/**
 * From any page in the frame, also from frames within: the app moves the frame that sent it. What only the host reads
 * goes on to it unread.
 */
export interface LeaveMessage {
  readonly type: "leave";
  readonly address: string;
  /** The new page takes the place of this one in the list. */
  readonly replace: boolean;
  /** It isn't the sender that moves but the sender's frame of this number. */
  readonly embedded?: number;
  /** The page's own path. */
  readonly path: string;
  /** What its scripts have written since the last request. */
  readonly cookies?: readonly string[];
  /** The host has posted a form and keeps the site's answer under this id. */
  readonly form?: string;
  /** The name under which the page wants the file saved. */
  readonly download?: string;
}

/** From any page in the frame, too: its browser has lost the proof. */
export interface UnprovenMessage {
  readonly type: "unproven";
}

/** To the page of the app's own frame. */
export type AppMessage =
  /** The way back or forward stays within the page. `y` is where it was scrolled to there. */
  | { readonly type: "pop"; readonly path: string; readonly state: unknown; readonly y?: number }
  | { readonly type: "stop" }
  /** Something of the app begins to sound or to listen. */
  | { readonly type: "silence" }
  /** Is it there? */
  | { readonly type: "here" }
  /**
   * The frame's top is about to move down by this many pixels, and its size changes. What is read stays in its place.
   */
  | { readonly type: "moves"; readonly by: number }
  /** Runs `tessorJSBridge._nativeCallWeb(data)`. */
  | { readonly type: "call"; readonly call: number; readonly data: string }
  /** Answers a `PageCall`. */
  | { readonly type: "reply"; readonly bridge: PageCall["type"]; readonly call: number; readonly reply: unknown };
