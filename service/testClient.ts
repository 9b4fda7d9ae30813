/*
 * Lets tests use the service as a signed-in device would. Every request goes through `fetch`,
 * which sends the kept cookie and takes over a new one, so `signIn` has to come before calls that
 * need a session. The functions at the end read the body of a streamed answer once it is complete.
 */
import type { StreamItem } from "./Answer";
import { localAccounts } from "./account/localAccounts";
import type { RunningService } from "./startService";

/** A device that asks the service over real sockets and keeps its session, as the tests need it. */
export class TestClient {
  readonly #url: string;
  cookie = "";

  constructor({ url }: RunningService) {
    this.#url = url;
  }

  async fetch(path: string, init: RequestInit = {}): Promise<Response> {
    // The caller's headers come last and win over these. They have to be a plain object, since a
    // `Headers` object has nothing to spread.
    const headers = { "content-type": "application/json", cookie: this.cookie, ...init.headers };
    const response = await fetch(this.#url + path, { ...init, headers });
    const [setCookie] = response.headers.getSetCookie();
    // Keeps the name and value without the attributes: "a=1; Path=/" becomes "a=1". An answer that
    // sets no cookie leaves the old one in place.
    if (setCookie) this.cookie = setCookie.split(";")[0]!;
    return response;
  }

  /**
   * Without a body it sends the JSON text "null", not an empty request.
   */
  post(path: string, body: unknown = null, signal?: AbortSignal): Promise<Response> {
    return this.fetch(`/api${path}`, { method: "POST", body: JSON.stringify(body), signal });
  }

  // biome-ignore lint/suspicious/noExplicitAny: each call answers its own JSON
  async ask(path: string, body?: unknown): Promise<any> {
    return (await this.post(path, body)).json();
  }

  // biome-ignore lint/suspicious/noExplicitAny: each call answers its own JSON
  async get(path: string): Promise<any> {
    return (await this.fetch(`/api${path}`)).json();
  }

  /**
   * The session arrives as a cookie, which `fetch` keeps. Returning the client lets a test create
   * it and sign it in with one expression.
   */
  async signIn(account: (typeof localAccounts)[number] = localAccounts[0]): Promise<this> {
    await this.ask("/user/android_google_oauth2_cb", { install_from: "google_play", ...account });
    return this;
  }

  /** Asks question number `n` of a conversation. Its reply gets the id "item:reply-n". */
  chat(question: string, n = 1, data: object = {}, signal?: AbortSignal): Promise<Response> {
    // Questions form a chain through their parents: number 1 hangs on "item:opening", number 3 on
    // "item:reply-2". So `n` should rise by one within a conversation. Fields in `data` replace
    // the defaults whole: an `items` given there takes the place of the entire list.
    const request = {
      bot_uid: "tessor",
      data: {
        conversation_id: "conv:1",
        is_incognito: false,
        items: [
          {
            data: { type: "text", content: question },
            item_id: `item:question-${n}`,
            item_type: "question",
            parent_item_id: n === 1 ? "item:opening" : `item:reply-${n - 1}`,
            summary: "",
          },
        ],
        pre_generated_reply_id: `item:reply-${n}`,
        pre_parent_item_id: `item:question-${n}`,
        use_memory_suggestion: true,
        use_model: "swift",
        use_new_memory: true,
        ...data,
      },
      language: "auto",
      locale: "en",
      task_type: "chat_with_custom_bot",
      task_uid: "task:1",
      tool_data: { sys_skill_list: [] },
    };
    return this.post("/custom_bot/chat", request, signal);
  }

  async items(conversationId = "conv:1") {
    const request = { conversation_id: conversationId, limit: 9999, offset: 0 };
    const { data } = await this.ask("/custom_bot/get_chat_item_list", request);
    return data.chat_item_list.item_list;
  }
}

/**
 * One item a line, with or without "data:" before it. Empty lines between events are dropped,
 * since they aren't JSON.
 */
export function itemsIn(body: string): StreamItem[] {
  const lines = body.split("\n").filter(Boolean);
  return lines.map((line) => JSON.parse(line.replace(/^data:/, "")));
}

export const textIn = (body: string): string => itemsIn(body).reduce((text, item) => text + item.text, "");
