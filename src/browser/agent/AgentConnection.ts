import { logError, logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { lifeCycle } from "../../platform/lifeCycle";

const tag = "SearchAgent";
const pause = 5000;

interface ConnectionOptions {
  readonly onMessage: (payload: unknown) => void;
  /** It is open. The service repeats nothing, so what came before has to be read. */
  readonly onOpen: () => void;
  /** It can't be had for now. */
  readonly onFailed: () => void;
}

/** The way on which the service tells what a run does. It opens itself again until it is closed. */
export class AgentConnection {
  readonly #taskId: string;
  readonly #options: ConnectionOptions;
  readonly #stopFollowing: () => void;
  #socket: SocketIOClient.Socket | undefined;
  #isClosed = false;

  constructor(taskId: string, options: ConnectionOptions) {
    this.#taskId = taskId;
    this.#options = options;
    // A phone that has slept learns late that its connection is dead.
    this.#stopFollowing = lifeCycle.state.subscribe((state) => {
      if (state !== "resumed" || !this.#socket) return;
      this.#drop(); // connected again, it would open itself twice
      void this.#open();
    });
    void this.#open();
  }

  close(): void {
    logInfo(tag, `close search agent connection: ${this.#taskId}`);
    this.#isClosed = true;
    this.#stopFollowing();
    this.#drop();
  }

  #drop(): void {
    this.#socket?.removeAllListeners();
    this.#socket?.disconnect();
    this.#socket = undefined;
  }

  async #open(): Promise<void> {
    const { sessionMark } = services.accountSession;
    let io: SocketIOClientStatic;
    try {
      ({ default: io } = await import("socket.io-client"));
    } catch (error) {
      logError(tag, "on connection error", error);
      if (this.#isClosed) return;
      this.#options.onFailed();
      setTimeout(() => this.#isClosed || this.#open(), pause);
      return;
    }
    if (this.#isClosed) return;
    logInfo(tag, `create socket with rid: ${this.#taskId}`);
    const socket = io(location.origin, {
      transports: ["websocket"],
      path: "/service/agent/socket.io/",
      forceNew: true,
      query: {
        rid: this.#taskId,
        token: sessionMark ?? "",
        bot_id: "search_agent",
        EIO: "3",
        transport: "websocket",
        client_version: startRecord().version,
        platform: "android",
      },
    });
    this.#socket = socket;
    socket.on("connect", () => {
      logInfo(tag, "agent connected");
      this.#options.onOpen();
    });
    socket.on("disconnect", (reason: string) => logInfo(tag, `agent disconnected: ${reason}`));
    socket.on("error", (error: unknown) => logError(tag, "on error", error));
    socket.on("connect_error", (error: unknown) => {
      logError(tag, "on connection error", error);
      this.#options.onFailed();
    });
    socket.on("message", this.#options.onMessage);
  }
}
