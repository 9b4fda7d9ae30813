/** Makes an element that sounds later. Some browsers allow that only if a tap has loaded it, so call this in one. */
export function soundInTap(): HTMLAudioElement {
  const element = new Audio();
  element.load();
  return element;
}
