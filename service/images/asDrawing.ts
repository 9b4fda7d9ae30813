/*
 * Decodes a small JPEG and writes one circle per pixel, so the SVG grows with width times height.
 */
import jpeg from "jpeg-js";

/** A picture as a drawing of dots, as SVG. */
export function asDrawing(picture: Uint8Array): Uint8Array {
  const { width, height, data } = jpeg.decode(picture);
  const dots = Array.from({ length: width * height }, (_, index) => {
    // Four bytes per pixel; the fourth, alpha, is left out.
    const colour = Buffer.from(data.subarray(index * 4, index * 4 + 3)).toString("hex");
    // At width 48, index 50 lands at x 2, y 1.
    return `<circle cx="${index % width}" cy="${Math.floor(index / width)}" r=".46" fill="#${colour}"/>`;
  });
  // Centres lie on whole numbers, so starting half a unit earlier keeps the outer dots uncut.
  const view = `-.5 -.5 ${width} ${height}`;
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view}">${dots.join("")}</svg>`);
}
