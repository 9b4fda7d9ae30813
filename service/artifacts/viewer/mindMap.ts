/*
 * Draws the markdown at its own script tag as a mind map that fills the frame, and fits it again
 * when the size changes. Asked for "picture" by a message, it answers with a PNG as a data
 * address, made from a changed copy so that the visible map stays as it is.
 */
import { Transformer } from "markmap-lib/no-plugins";
import { Markmap } from "markmap-view";

/** Draws the mind map whose markdown stands at its script tag. */
const { text = "" } = document.currentScript!.dataset;
if (matchMedia("(prefers-color-scheme: dark)").matches) document.documentElement.classList.add("markmap-dark");
const namespace = "http://www.w3.org/2000/svg";
const svg = document.createElementNS(namespace, "svg");
svg.setAttribute("style", "position: fixed; inset: 0; width: 100%; height: 100%; max-width: none");
document.body.append(svg);
const map = Markmap.create(svg, { duration: 200 }, new Transformer().transform(text).root);
addEventListener("resize", () => map.fit());

/** Browsers let nobody read a canvas on which HTML was drawn, so its words become text of the drawing. */
async function drawPicture(): Promise<string> {
  const box = svg.querySelector("g")!.getBBox();
  const margin = 24;
  const [width, height] = [box.width + 2 * margin, box.height + 2 * margin];
  const copy = svg.cloneNode(true) as SVGSVGElement;
  for (const words of copy.querySelectorAll("foreignObject")) {
    const line = document.createElementNS(namespace, "text");
    line.textContent = words.textContent;
    line.setAttribute("x", words.getAttribute("x") ?? "0");
    line.setAttribute("y", "15");
    line.setAttribute("font", "300 16px/20px sans-serif");
    words.replaceWith(line);
  }
  // Replaces the zoom and shift of the view. With a box starting at x = -10, the shift is 34, so
  // the drawing begins at 24, just inside the margin.
  copy.querySelector("g")!.setAttribute("transform", `translate(${margin - box.x} ${margin - box.y})`);
  copy.setAttribute("viewBox", `0 0 ${width} ${height}`);
  copy.setAttribute("width", String(width));
  copy.setAttribute("height", String(height));
  const picture = new Image();
  picture.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(copy))}`;
  // Without waiting for this, the canvas could be painted before the picture is ready.
  await picture.decode();
  const canvas = document.createElement("canvas");
  // Twice the size, unless a side would pass 8000 pixels: a width of 1000 gives 2, one of 16000
  // gives 0.5.
  const scale = Math.min(2, 8000 / width, 8000 / height);
  canvas.width = width * scale;
  canvas.height = height * scale;
  const context = canvas.getContext("2d")!;
  context.fillStyle = "white";
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL("image/png");
}

addEventListener("message", async ({ data }) => {
  // Failures are answered too, since the asking page waits without a time limit.
  if (data === "picture") parent.postMessage(await drawPicture().catch(() => ""), "*");
});
