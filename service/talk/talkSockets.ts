/*
 * Gives every websocket its own `LiveTalk`: messages go to `hear`, and a close ends the talk.
 */
import type { SocketCall, Sockets } from "../Sockets";
import { signedInUser } from "../sessions";
import { LiveTalk } from "./LiveTalk";
import { TalkScript } from "./TalkScript";

const openTalk = (isDefault: boolean) => (call: SocketCall) => {
  signedInUser(call);
  const { open } = call.service.control.of(TalkScript);
  const talk = new LiveTalk(call, isDefault);
  const socket = call.accept((message) => talk.hear(message));
  open.add(socket);
  socket.on("close", () => {
    open.delete(socket);
    talk.end();
  });
  // Comes last, so that the socket is listed and its close is handled before the talk begins.
  talk.begin();
};

export const talkSockets: Sockets = { "/realtime_v2": openTalk(true), "/realtime": openTalk(false) };
