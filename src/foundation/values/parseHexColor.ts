import { logError } from "../log/logger";

/**
 * The service's colour texts as CSS knows them. Eight digits begin with the opacity, six are opaque, a "#" in front is
 * optional.
 */
export function parseHexColor(text: string, fallback = "transparent"): string {
  const digits = (text.length === 6 || text.length === 7 ? "ff" : "") + text.replaceAll("#", "");
  if (!/^[0-9a-f]{1,8}$/i.test(digits)) {
    logError("color", `parse color error ${text}`);
    return fallback;
  }
  const [, opacity, color] = /^(..)(.{6})$/.exec(digits.padStart(8, "0"))!;
  return `#${color}${opacity}`;
}
