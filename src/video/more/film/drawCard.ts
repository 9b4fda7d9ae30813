/*
 * Draws a white card with an avatar, a name and a message, and returns it as a PNG. fitWords
 * settles the letter size and the lines first, because the height of the whole block, and so its
 * centred position, depends on both. Text that runs from right to left mirrors the layout: the
 * same offsets then count from the right margin.
 */
import { text } from "../../../l10n/texts";
import { isRightToLeft } from "../../../ui/controls/writingDirection";
import { filmSize } from "./filmSize";
import { wrapWords } from "./wrapWords";

/** All in pixels of the film. A phone shows about one in three. */
const margin = 84;
const avatar = 92;
const largest = 84;
/** Smaller letters can't be read on a phone. A text that is still too long is cut. */
const smallest = 34;
/**
 * 1920 - 336 - 92 leaves 1492 pixels for the lines.
 */
const textHeight = filmSize.height - margin * 4 - avatar;

const lineHeight = (size: number) => Math.round(size * 1.5);
const fontOf = (size: number) =>
  `500 ${size}px ${getComputedStyle(document.documentElement).getPropertyValue("--appFont")}`;

/** Draws a message as it looks in a chat, in a picture that fills the film. */
export function drawCard(who: "you" | "answer", words: string): Promise<Blob> {
  const { width, height } = filmSize;
  const canvas = new OffscreenCanvas(width, height);
  const pen = canvas.getContext("2d", { alpha: false })!;
  pen.fillStyle = "#ffffff";
  pen.fillRect(0, 0, width, height);

  const { lines, size } = fitWords(pen, words);
  const runsLeft = isRightToLeft(words);
  const blockHeight = avatar + margin / 2 + lines.length * lineHeight(size);
  // One line at size 84 makes a block of 92 + 42 + 126 = 260, which starts at 830.
  const top = (height - blockHeight) / 2;
  const start = runsLeft ? width - margin : margin;
  const towardsEnd = runsLeft ? -1 : 1;
  drawAvatar(pen, who, start + (towardsEnd * avatar) / 2, top + avatar / 2);

  // With textAlign "start" the direction decides which edge of the text lies at x: the right one
  // for "rtl".
  pen.direction = runsLeft ? "rtl" : "ltr";
  pen.textAlign = "start";
  pen.textBaseline = "middle";
  pen.fillStyle = "#20262e";
  pen.font = fontOf(46);
  pen.fillText(who === "you" ? text("endingYou") : "GPT", start + towardsEnd * (avatar + 28), top + avatar / 2);
  pen.font = fontOf(size);
  lines.forEach((line, index) => {
    pen.fillText(line, start, top + avatar + margin / 2 + (index + 0.5) * lineHeight(size));
  });
  return canvas.convertToBlob({ type: "image/png" });
}

/** Finds the largest letters with which all words fit. */
function fitWords(pen: OffscreenCanvasRenderingContext2D, words: string) {
  const room = filmSize.width - margin * 2;
  // Tries 84, 71, 60, 50, 42, 35 and 34. The last size always returns, which ends the loop.
  for (let size = largest; ; size = Math.max(smallest, Math.round(size * 0.84))) {
    pen.font = fontOf(size);
    // Widths hold for one font size only, so each round starts with an empty map.
    const known = new Map<string, number>();
    const widthOf = (part: string) => {
      const width = known.get(part) ?? pen.measureText(part).width;
      known.set(part, width);
      return width;
    };
    // At size 84 a line takes 126 pixels, so 11 fit; at 34 it takes 51, so 29 fit.
    const most = Math.floor(textHeight / lineHeight(size));
    // More characters than that never fit.
    const lines = wrapWords(words.trim().slice(0, 6000), room, widthOf);
    if (lines.length <= most) return { lines, size };
    // Of 40 lines the first 28 stay whole, and the 29th gives up its last two characters for the
    // ellipsis.
    if (size === smallest)
      return { lines: [...lines.slice(0, most - 1), `${lines[most - 1]!.replace(/..$/u, "")}…`], size };
  }
}

function drawAvatar(pen: OffscreenCanvasRenderingContext2D, who: "you" | "answer", x: number, y: number): void {
  const disc = (left: number, top: number, radius: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(left, top, radius, 0, 2 * Math.PI);
    pen.fill();
  };
  const radius = avatar / 2;
  pen.save();
  disc(x, y, radius, who === "you" ? "#8fb4ff" : "#6841ea");
  // Clips to the path that disc() has just left behind, so this must directly follow the
  // background disc.
  pen.clip();
  if (who === "you") {
    disc(x, y - radius * 0.2, radius * 0.34, "#ffffff");
    // Reaches down to 1.63 times the radius; the clip cuts it off at the avatar's edge.
    disc(x, y + radius * 0.95, radius * 0.68, "#ffffff");
  } else {
    // The app's logo.
    for (const [left, top] of [
      [-1, -1],
      [1, -1],
      [-1, 1],
      [1, 1],
    ] as const) {
      pen.fillStyle = left === top ? "#ffffff" : "#ffffffaa";
      pen.beginPath();
      pen.roundRect(
        x + left * radius * 0.26 - radius * 0.22,
        y + top * radius * 0.26 - radius * 0.22,
        radius * 0.44,
        radius * 0.44,
        radius * 0.1,
      );
      pen.fill();
    }
  }
  // Lifts the clip, without which the name and the message would be cut away.
  pen.restore();
}
