import { randomBytes } from "node:crypto";
import { mkdtempSync, rmSync } from "node:fs";
import type { ClientRequest, IncomingMessage, ServerResponse } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Duplex } from "node:stream";
import { setTimeout as wait } from "node:timers/promises";
import { ask } from "./ask";
import { forward, sendAnswer, sendHostError } from "./forward";
import { joinSockets, refuseSocket, upgrade } from "./forwardSocket";
import { callerAddress, headersWithout, hostOf } from "./headers";
import type { PagesStart } from "./pages/pages.process";
import { settingsToTell } from "./pages/toldSettings";
import type { Settings } from "./settings";
import { WatchedProcess } from "./WatchedProcess";

/** Between two starts, in ms. */
const shortestLife = 2000;
/** One that clears away another page's cookies has many headers. */
const maxHeaderSize = 2 ** 24;

/**
 * Web pages run in a process of their own, so that nothing about them holds up the app. It begins with the first request
 * for it, and again with the next one when it has come to an end.
 */
export class PagesProcess {
  readonly #settings: Settings;
  #address: Promise<string> | undefined;
  #process: WatchedProcess | undefined;
  #lastStart = -Infinity;
  #isClosed = false;

  constructor(settings: Settings) {
    // A process that takes over has to read what the one before has sealed.
    this.#settings = { ...settings, secret: settings.secret ?? randomBytes(32).toString("hex") };
  }

  answer(request: IncomingMessage, response: ServerResponse): void {
    const sendBack = (answer: IncomingMessage) => {
      if (request.httpVersionMajor === 1) response.statusMessage = answer.statusMessage!;
      sendAnswer(response, answer, headersWithout(answer.headers));
    };
    const open = () => this.#ask(request);
    void forward(request, response, open, sendBack, (_, error) => this.#sendFailure(request, response, error));
  }

  async answerSocket(request: IncomingMessage, socket: Duplex, head: Buffer): Promise<void> {
    const asked = await this.#ask(request, upgrade).catch(() => undefined);
    if (!asked) refuseSocket(socket, 502);
    else joinSockets(asked, socket, head);
  }

  async close(): Promise<void> {
    this.#isClosed = true;
    await this.#process?.end();
  }

  async #ask(request: IncomingMessage, more = {}): Promise<ClientRequest> {
    const headers = {
      ...headersWithout(request.headers),
      ...more,
      host: hostOf(request),
      "x-forwarded-for": callerAddress(request, this.#settings),
    };
    this.#address ??= this.#start();
    const socketPath = await this.#address;
    const { method, url: path } = request;
    // The process itself decides how long an answer may take. Whether it hangs is watched elsewhere.
    const asked = ask(new URL("http://pages"), { socketPath, method, path, headers, timeout: 0, maxHeaderSize });
    asked.maxHeadersCount = 0;
    return asked;
  }

  /**
   * When the process has just come to its end, this answers only afterwards, so that another try reaches the next one.
   */
  async #sendFailure(request: IncomingMessage, response: ServerResponse, error: unknown): Promise<void> {
    // Connections end a moment before their process does.
    if (!response.headersSent) await Promise.race([this.#process?.ended, wait(1000)]);
    if (response.headersSent || !isFrame(request)) sendHostError(response, error);
    else {
      // The frame comes again by itself. The next process doesn't know it, so the app opens the page anew.
      const { protocol } = new URL(this.#settings.pagesOrigin);
      response.writeHead(307, { location: `${protocol}//${hostOf(request)}${request.url}` }).end();
    }
  }

  async #start(): Promise<string> {
    const forget = () => {
      this.#address = undefined;
    };
    try {
      await wait(Math.max(0, this.#lastStart + shortestLife - performance.now()));
      if (this.#isClosed) throw new Error("The host has closed.");
      this.#lastStart = performance.now();
      const { address, remove } = makeAddress();
      const message: PagesStart = { address, settings: settingsToTell(this.#settings) };
      this.#process = new WatchedProcess(new URL("pages/pages.process.ts", import.meta.url), message);
      const { ready, ended } = this.#process;
      void ended.then(remove);
      await ready;
      void ended.then(forget);
      return address;
    } catch (error) {
      forget();
      throw error;
    }
  }
}

/** Where the process listens. Nobody else on this machine can connect to it. */
function makeAddress(): { readonly address: string; remove(): void } {
  const name = randomBytes(16).toString("hex");
  if (process.platform === "win32") return { address: `\\\\.\\pipe\\${name}`, remove() {} };
  const folder = mkdtempSync(join(tmpdir(), "pages-"));
  return { address: join(folder, "socket"), remove: () => rmSync(folder, { recursive: true, force: true }) };
}

function isFrame({ headers }: IncomingMessage): boolean {
  return /^i?frame$/.test(String(headers["sec-fetch-dest"])) || headers["x-host-page"] !== undefined;
}
