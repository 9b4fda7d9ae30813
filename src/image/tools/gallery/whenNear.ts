const waiting = new Map<Element, () => void>();

/** Half a screen before something is to be seen. What browsers call lazy begins three screens earlier. */
const margin = "50%";
const observer = new IntersectionObserver(
  (changes) => {
    for (const { target, isIntersecting } of changes) {
      if (!isIntersecting) continue;
      observer.unobserve(target);
      waiting.get(target)?.();
    }
  },
  { rootMargin: margin, scrollMargin: margin } as IntersectionObserverInit,
);

/** Does something once, when the element is about to come into sight. Returns how to give it up. */
export function whenNear(element: Element, act: () => void): () => void {
  waiting.set(element, act);
  observer.observe(element);
  return () => {
    waiting.delete(element);
    observer.unobserve(element);
  };
}

/** The `ref` of an image whose `data-address` is loaded only then. */
export function loadWhenNear(image: HTMLImageElement): () => void {
  return whenNear(image, () => {
    image.src = image.dataset.address!;
  });
}
