/*
 * Connects the app's websockets to runs of the agent. A request is checked for its session, its
 * parameters and the run's owner before socket.io takes over the connection, so a refusal can
 * still be thrown. The connection handler then joins the socket to the run's LiveRun and, unless a
 * test leads, sets it to work.
 */
import { createServer } from "node:http";
import { Server, type Socket } from "socket.io";
import { Refusal, refusalCode } from "../envelope";
import type { SocketCall, Sockets } from "../Sockets";
import { agentRuns } from "./AgentRun";
import { AgentScript } from "./AgentScript";
import { LiveRun } from "./LiveRun";

/** It listens nowhere by itself: the service hands its connections over. */
const server = new Server(createServer(), {
  allowEIO3: true, // the agent speaks the older protocol
  destroyUpgrade: false, // it would end the service's other websockets
  serveClient: false,
  transports: ["websocket"],
});
/** The calls, by the requests that opened their connections. */
const calls = new WeakMap<object, SocketCall>();

server.on("connection", (socket: Socket) => {
  // The handler gets only the socket, so the call is found by its request. It has been stored, and
  // its "rid" checked, before the upgrade.
  const { service, query } = calls.get(socket.request)!;
  const id = query.get("rid")!;
  const { runs, heard, isLed } = service.control.of(AgentScript);
  // All listeners of a run must share one LiveRun, for it holds their sockets and the flag against
  // working twice.
  const run = runs.get(id) ?? new LiveRun(service, id);
  runs.set(id, run);
  run.sockets.add(socket);
  socket.on("disconnect", () => run.sockets.delete(socket));
  socket.onAny((...message: unknown[]) => heard.push(message));
  if (!isLed) void run.work();
});

const expected = { bot_id: "search_agent", EIO: "3", transport: "websocket", platform: "android" };

export const agentSockets: Sockets = {
  "/socket.io/": (call) => {
    const { service, request, query, connection, head } = call;
    const session = service.state.sessions.get(query.get("token") ?? "");
    if (!session || session.expiresAt < Date.now())
      throw new Refusal(refusalCode.sessionRefused, "Please sign in again");
    // This finds the name of the first parameter that differs: "EIO=4" leads to "EIO" in the
    // refusal. A version needs two numbers, so "1.2.3" passes and "7" doesn't.
    const wrong = Object.entries(expected).find(([name, value]) => query.get(name) !== value)?.[0];
    if (wrong || !/^\d+\.\d+/.test(query.get("client_version") ?? "")) {
      throw new Refusal(refusalCode.badRequest, `"${wrong ?? "client_version"}" is wrong`);
    }
    const run = agentRuns(service.state).get(query.get("rid") ?? "");
    if (run?.userUid !== session.userUid) throw new Refusal(refusalCode.notFound, "There is no such run");
    // This must come before the upgrade, whose connection handler reads it.
    calls.set(request, call);
    server.engine.handleUpgrade(request, connection, head);
  },
};
