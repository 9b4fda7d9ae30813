import { clientLocale, clientLocales } from "../../foundation/device/clientLocale";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { apiBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { RealTimeScene } from "./RealTimeScene";
import { RealtimeServerEvent } from "./RealTimeServerEvent";

/** How the service writes down what the user says, and finds where their turns end. */
const session = {
  input_audio_transcription: { model: "whisper-1" },
  turn_detection: { type: "server_vad", threshold: 0.6, prefix_padding_ms: 300, silence_duration_ms: 500 },
};

/** All in ms. */
const longestOpening = 10_000;
const keepAliveInterval = 30_000;
const longestSilence = 3000;

interface ConnectionOptions {
  /** Returns the next event's id. Its number goes on through all connections of a talk. */
  readonly nextEventId: () => string;
  /** The service has entered a scene, the first or another one. */
  readonly onReady: () => void;
  readonly onEvent: (event: RealtimeServerEvent) => void;
  /** The connection couldn't be opened, has broken off, or the service no longer answers. */
  readonly onLost: () => void;
}

export const isDefaultScene = (scene: RealTimeScene) => scene === RealTimeScene.tessor;

/** One websocket of a live talk. Once it's closed, it calls nobody any more. */
export class RealTimeConnection {
  readonly #socket: WebSocket;
  readonly #options: ConnectionOptions;
  readonly #stopFollowing: () => void;
  #scene: RealTimeScene;
  /** The scene that the service was asked to enter last. */
  #askedScene: RealTimeScene | undefined;
  #isOver = false;
  #keepAlive: ReturnType<typeof setInterval> | undefined;
  /** Ends the connection when an answer takes too long. */
  #patience: ReturnType<typeof setTimeout> | undefined;
  /** The service has entered the scene and listens. */
  isReady = false;

  constructor(scene: RealTimeScene, options: ConnectionOptions) {
    this.#scene = scene;
    this.#options = options;
    const path = isDefaultScene(scene) ? "/realtime_v2" : "/realtime";
    logInfo("RealTimeWSMixin", `connectWs: ${apiBaseUrl()}${path}`);
    const address = new URL(`/api${path}`, location.origin.replace(/^http/, "ws"));
    address.searchParams.set("token", services.accountSession.sessionMark ?? "");
    this.#socket = new WebSocket(address);
    this.#socket.onmessage = ({ data }) => this.#hear(data);
    this.#socket.onclose = ({ code }) => this.#lose(`socket done, code ${code}`); // also after an error
    this.#stopFollowing = services.connectionManager.status.subscribe(
      (status) => status === "none" && this.#lose("The device is offline."),
    );
    this.#expectAnswer(longestOpening);
  }

  /** Does nothing while the websocket isn't open. */
  send(type: string, fields: object): void {
    if (this.#isOver || this.#socket.readyState !== WebSocket.OPEN) return;
    this.#socket.send(JSON.stringify({ event_id: this.#options.nextEventId(), type, ...fields }));
  }

  /** Changes to another scene with the same address. The default scene has its own. */
  enterScene(scene: RealTimeScene): void {
    this.#scene = scene;
    if (!this.isReady) return; // once the service has entered the former scene, `#handle` asks for this one
    this.isReady = false;
    this.#init();
  }

  close(): void {
    if (this.#isOver) return;
    this.#isOver = true;
    logInfo("RealTimeWSMixin", "disConnect");
    this.#stopFollowing();
    clearInterval(this.#keepAlive);
    clearTimeout(this.#patience);
    this.#socket.close(1000);
  }

  #lose(reason: string): void {
    if (this.#isOver) return;
    logWarning("RealTimeWSMixin", `The talk is interrupted: ${reason}`);
    this.close();
    this.#options.onLost();
  }

  #expectAnswer(limit: number): void {
    clearTimeout(this.#patience);
    this.#patience = setTimeout(() => this.#lose("The service doesn't answer."), limit);
  }

  #hear(message: string): void {
    if (this.#isOver) return;
    try {
      const event = RealtimeServerEvent.read(JSON.parse(message));
      if (event.type === "error") logWarning("RealTimeViewModel", `error: ${loggedBody(message)}`);
      else if (event.type === "custom.error")
        logInfo("RealTimeViewModel", `_handleCustomError: ${loggedBody(message)}`);
      else this.#handle(event);
    } catch (error) {
      logWarning("RealTimeWSMixin", "An event can't be read.", error);
    }
  }

  #handle(event: RealtimeServerEvent): void {
    if (event.type === "session.created") {
      if (!this.isReady) this.#init();
    } else if (event.type === "session.updated") {
      if (this.isReady) clearTimeout(this.#patience);
    } else if (event.type === "custom.session.init_finish" && this.#askedScene !== this.#scene) {
      this.#init();
    } else if (event.type === "custom.session.init_finish") {
      clearTimeout(this.#patience);
      this.isReady = true;
      if (!this.#keepAlive) this.#beginKeepAlive();
      this.#options.onReady();
    } else {
      this.#options.onEvent(event);
    }
  }

  #init(): void {
    this.#askedScene = this.#scene;
    this.#expectAnswer(longestOpening);
    const locale = clientLocales[clientLocale()] ?? "English";
    this.send("custom.session.init", { scene_id: this.#scene, conversion_id: null, last_message_id: null, locale });
  }

  #beginKeepAlive(): void {
    this.send("session.update", { session });
    this.#keepAlive = setInterval(() => {
      this.send("session.update", { session });
      this.#expectAnswer(longestSilence);
    }, keepAliveInterval);
  }
}
