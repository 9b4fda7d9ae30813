/*
 * Draws the mermaid text found at its own script tag, or shows that text as it is if drawing
 * fails. The tag must be read at once, as currentScript is gone later.
 */
import mermaid from "mermaid";

/** Draws the chart that its script tag describes. */
const { text = "" } = document.currentScript!.dataset;
const place = document.createElement("div");
document.body.append(place);

mermaid.initialize({
  startOnLoad: false,
  securityLevel: "strict",
  theme: matchMedia("(prefers-color-scheme: dark)").matches ? "dark" : "default",
});
mermaid.render("chart", text).then(
  ({ svg }) => {
    place.innerHTML = svg;
  },
  () => {
    const source = document.createElement("pre");
    source.textContent = text;
    place.replaceChildren(source);
  },
);
