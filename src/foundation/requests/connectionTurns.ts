import { TurnQueue } from "./TurnQueue";

/**
 * How many requests of each kind go at once. Over HTTP/1.1 a browser opens six connections to the app's host, for
 * everything that the app asks of it. No kind takes all of them: at least two stay free for the others, whatever hangs.
 * With HTTP/2 only files, and what the service does with them, take turns.
 */
export const connectionTurns = {
  calls: new TurnQueue(4),
  /** What runs by itself needs one of these, too. The last turn is free for what the user asks for. */
  callsInBackground: new TurnQueue(3),
  /** Each lasts as long as its answer. */
  streams: new TurnQueue(4),
  uploads: new TurnQueue(4),
  /** Files that belong to no question. A question's own files have a queue of their own. */
  otherUploads: new TurnQueue(2),
  /** Questions about how far the service has read a file. */
  fileReading: new TurnQueue(2),
  siteIcons: new TurnQueue(1),
};
