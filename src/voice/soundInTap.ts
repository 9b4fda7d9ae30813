/** Some browsers let an element sound only if a tap has touched it, however much earlier. To be called in that tap. */
export function soundInTap(): HTMLAudioElement {
  const element = new Audio();
  element.load();
  return element;
}
