import type { WebSocket } from "ws";

/** What tests do to live talks, and see of them. The next words that are heard are `SpeechScript`'s. */
export class TalkScript {
  /** The websockets that are open. */
  readonly open = new Set<WebSocket>();
  /** It hears everything and says nothing any more. */
  isSilent = false;
  /** "session.update" stays without an answer. */
  ignoresUpdates = false;

  /** Ends all talks, as a service does that starts anew. */
  hangUp(): void {
    for (const socket of this.open) socket.close(1012);
  }
}
