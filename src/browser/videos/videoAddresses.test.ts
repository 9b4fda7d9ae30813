/*
 * Checks which texts yield a video's id, and that lookalikes yield none.
 */
import { expect, test } from "vitest";
import { youtubeVideoId } from "./videoAddresses";

// The short id has ten characters instead of eleven. "notyoutube.com" fails because a host must
// equal the domain or end with it after a dot.
test.each([
  ["https://youtu.be/dQ-w9_WgXcQ?si=1", "dQ-w9_WgXcQ"],
  ["HTTPS://YOUTU.BE/dQ-w9_WgXcQ", "dQ-w9_WgXcQ"],
  ["https://www.youtube.com/watch?app=desktop&v=dQ-w9_WgXcQ&t=5", "dQ-w9_WgXcQ"],
  ["m.youtube.com/embed/dQ-w9_WgXcQ", "dQ-w9_WgXcQ"],
  ["Look at this: https://youtu.be/dQ-w9_WgXcQ", "dQ-w9_WgXcQ"],
  ["https://youtu.be/dQ-w9_WgXc", undefined],
  ["https://www.youtube.com/feed/library", undefined],
  ["https://news.tv/election-24", undefined],
  ["https://notyoutube.com/watch?v=dQ-w9_WgXcQ", undefined],
  ["https://evil.example/?https://youtu.be/dQ-w9_WgXcQ", undefined],
  ["", undefined],
])("%j is the address of the video %j", (text, id) => {
  expect(youtubeVideoId(text)).toBe(id);
});
