import { wantsNoMotion } from "../controls/wantsNoMotion";
import styles from "./fly.module.css";

interface Place {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const easing = "cubic-bezier(0.4, 0, 0.2, 1)";
const underway = new Map<string, { place(): Place; end(): void }>();

/**
 * Lets a copy of one element fly over all pages to where the other one stands. Both can't be seen meanwhile, but can be
 * touched. Another flight of the same name goes on from where the first one is.
 */
export function fly(name: string, from: HTMLElement, to: HTMLElement, duration: number): void {
  const picture = pictureIn(from);
  const before = underway.get(name);
  const start = before?.place() ?? placeOf(from, picture);
  const end = placeOf(to, picture);
  before?.end();
  if (!isOnScreen(start) || !isOnScreen(end) || duration === 0 || wantsNoMotion()) return;

  const flight = document.createElement("div");
  flight.className = styles.flight!;
  flight.ariaHidden = "true";
  const { font, color, colorScheme, direction } = getComputedStyle(from);
  Object.assign(flight.style, { font, color, colorScheme, direction });
  flight.append(copyOf(picture ?? from));
  document.body.append(flight);
  for (const element of [from, to]) element.style.opacity = "0";

  // The one thing that grows by its size: a picture keeps its shape, a text its letters. Nothing else is laid out.
  const frame = ({ x, y, width, height }: Place, element: HTMLElement) => ({
    transform: `translate(${x}px, ${y}px)`,
    width: `${width}px`,
    height: `${height}px`,
    borderRadius: getComputedStyle(element).borderRadius,
  });
  const animation = flight.animate([frame(start, from), frame(end, to)], { duration, easing, fill: "forwards" });
  const finish = () => {
    if (underway.get(name) !== entry) return;
    underway.delete(name);
    flight.remove();
    for (const element of [from, to]) element.style.removeProperty("opacity");
  };
  const entry = { place: () => flight.getBoundingClientRect(), end: finish };
  underway.set(name, entry);
  animation.finished.then(finish, finish);
}

function copyOf(element: HTMLElement): HTMLElement {
  const copy = element.cloneNode(true) as HTMLElement;
  copy.style.removeProperty("opacity");
  if (copy instanceof HTMLImageElement) {
    copy.decoding = "sync";
    for (const look of ["class", "style"]) copy.removeAttribute(look);
  }
  return copy;
}

/** The picture that an element consists of. */
function pictureIn(element: HTMLElement): HTMLImageElement | undefined {
  const picture = element.querySelector("img");
  const fills = picture && picture.offsetWidth >= element.offsetWidth - 1;
  return fills && picture.naturalWidth ? picture : undefined;
}

/** Where an element is once its page has come to rest. Of a picture only what is to be seen counts. */
function placeOf(element: HTMLElement, flying: HTMLImageElement | undefined): Place {
  const picture = element.querySelector("img");
  const box = (flying && picture ? picture : element).getBoundingClientRect();
  const page = element.closest("[data-motion]")!;
  const [now, rest] = [page.getBoundingClientRect(), page.parentElement!.getBoundingClientRect()];
  const place = { x: box.x + rest.x - now.x, y: box.y + rest.y - now.y, width: box.width, height: box.height };
  if (!flying || (picture && getComputedStyle(picture).objectFit !== "contain")) return place;
  const scale = Math.min(place.width / flying.naturalWidth, place.height / flying.naturalHeight);
  const [width, height] = [flying.naturalWidth * scale, flying.naturalHeight * scale];
  return { x: place.x + (place.width - width) / 2, y: place.y + (place.height - height) / 2, width, height };
}

function isOnScreen({ x, y, width, height }: Place): boolean {
  return width > 0 && height > 0 && x < innerWidth && y < innerHeight && x + width > 0 && y + height > 0;
}
