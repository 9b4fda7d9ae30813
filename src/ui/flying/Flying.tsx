import { type ComponentProps, useLayoutEffect, useRef } from "react";
import { pages } from "../pages/pages";
import type { PageHandle } from "../pages/StackEntry";
import { usePage } from "../pages/usePage";
import { fly } from "./fly";

interface FlyingProps extends ComponentProps<"div"> {
  /** The same on both pages, and on each of them only once. */
  name: string;
}

interface Flyer {
  readonly name: string;
  readonly page: PageHandle;
  readonly element: HTMLElement;
}

const flyers = new Set<Flyer>();

/**
 * Something that two pages have in common: a picture and its large view, a search field and that of the search page. When
 * the second page or sheet opens, it flies there from its place on the first one, and back when that closes. Only where
 * it can be seen on both; nothing waits for it.
 */
export function Flying({ name, ...box }: FlyingProps) {
  const page = usePage();
  const ref = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const flyer: Flyer = { name, page, element: ref.current! };
    flyers.add(flyer);
    if (stateOf(page) === "coming") {
      // Its content may still take its size in this moment.
      queueMicrotask(() => startFlight(otherPlace(flyer), flyer));
    }
    let leaves = false;
    const unsubscribe = pages.subscribe(() => {
      if (leaves || stateOf(page) !== "leaving") return;
      leaves = true;
      startFlight(flyer, otherPlace(flyer));
    });
    return () => {
      flyers.delete(flyer);
      unsubscribe();
    };
  }, [name, page]);

  return <div ref={ref} {...box} />;
}

function startFlight(from: Flyer | undefined, to: Flyer | undefined): void {
  if (from && to) fly(from.name, from.element, to.element, pages.drawing.duration);
}

function stateOf(page: PageHandle): "coming" | "leaving" | "resting" {
  const { entries, duration } = pages.drawing;
  const drawn = entries.find(({ entry }) => entry === page);
  if (duration === 0 || !drawn) return "resting";
  return drawn.closed ? "leaving" : drawn === entries.at(-1) ? "coming" : "resting";
}

/** Where the same thing stands on another page that can be seen now. */
function otherPlace({ name, page }: Flyer): Flyer | undefined {
  const { entries } = pages.drawing;
  const seen = new Set<PageHandle>(
    entries.filter(({ closed, hidden }) => !closed && !hidden).map(({ entry }) => entry),
  );
  return [...flyers].findLast((other) => other.name === name && other.page !== page && seen.has(other.page));
}
