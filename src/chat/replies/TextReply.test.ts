/*
 * Plays a stream of 200 one-character items into a reply on fake timers and measures the shown
 * text after each frame. Two limits hold together: the text may not lag too far behind what has
 * arrived, and it may not jump. The stream, the frames and the clock of the loop all depend on the
 * same advanced time.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { replaceService } from "../../foundation/services";
import { newMessage } from "../newMessage";
import type { OpenConversation } from "../OpenConversation";
import type { ChatStreamItem } from "./ChatStreamItem";
import { TextReply } from "./TextReply";

const frame = 33;
vi.mock("../../platform/frames", () => ({ onNextFrame: (draw: () => void) => setTimeout(draw, frame) }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ["all at once", 0],
  ["faster than frames are drawn", 10],
])("a text that arrives %s grows smoothly, and is never more than half a second behind", async (_, pause) => {
  replaceService("chatItemStore", () => ({ saveGrowingReply: async () => true }) as never);
  replaceService("reviewPromptManager", () => ({ showReviewPromptIfDue() {} }) as never);
  let arrived = "";
  async function* items() {
    for (let count = 0; count < 200; count++) {
      if (pause) await new Promise((resolve) => setTimeout(resolve, pause));
      arrived += ".";
      yield { item: { text: "." } };
    }
    yield { item: { text: "", finished: true } };
  }
  const conversation = { record: {} } as OpenConversation;
  const message = newMessage({ itemType: "reply", data: { type: "text", content: "" } });
  const reply = new TextReply(conversation, message, () => items() as unknown as ChatStream<ChatStreamItem>);
  const ended = reply.start();

  const steps: number[] = [];
  const history: number[] = [];
  while (!reply.isFinished) {
    const shown = reply.message.message.length;
    await vi.advanceTimersByTimeAsync(frame);
    steps.push(reply.message.message.length - shown);
    history.push(arrived.length);
    // 500 / 33 rounds up to 16 frames, so this reads the entry 16 before the newest. During the
    // first 16 frames there is none, and 0 demands nothing yet.
    const halfASecondAgo = history.at(-Math.ceil(500 / frame) - 1) ?? 0;
    expect(reply.message.message.length).toBeGreaterThanOrEqual(halfASecondAgo);
  }
  await ended;
  expect(reply.message.message).toBe(arrived);
  // Spread over the 15 or so frames in half a second, 200 characters make steps of about 14. The
  // limit of 25 leaves room for rounding but fails if the text appears in one go.
  expect(Math.max(...steps)).toBeLessThan(200 / 8);
});
