import { type ReactNode, type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { lineDirection } from "../lineDirection";
import { pages } from "../pages/pages";
import type { PageHandle } from "../pages/StackEntry";
import { sheet } from "../pages/transitions";
import { usePage } from "../pages/usePage";
import { contentTakes, followDrag } from "../touch/followDrag";
import { useDialogName } from "../useDialogName";
import styles from "./Drawer.module.css";
import type { DrawerController } from "./DrawerController";

interface DrawerProps {
  controller: DrawerController;
  /** What stands in it. It is drawn outside of the page: what it reads from a context has to come along. */
  content: ReactNode;
  /** Its name for a screen reader, where it shows no title. */
  label?: string;
  /** The share of the page's width that it takes. */
  extent?: number;
  /** A finger that sets out this near to the page's start, in px, can pull it in. */
  edge?: number;
  /** The page. */
  children: ReactNode;
}

/** In px per second. A slower finger leaves the drawer on the side that is nearer. */
const flingSpeed = 300;

/** Stands around a page and pulls a drawer in from its side: under a finger, or by the controller. */
export function Drawer({ controller, content, label, extent = 0.8, edge = 80, children }: DrawerProps) {
  const page = usePage();
  const area = useRef<HTMLDivElement>(null);
  const surface = useRef<HTMLDivElement>(null);

  const show = useEffectEvent((pulled: boolean) => {
    if (!page.onTop.value) return;
    let hide = () => {};
    const draw = (handle: PageHandle) => {
      hide = () => handle.close();
      controller.shown(hide);
      return (
        <DrawerLayer surface={surface} label={label} extent={extent} pulled={pulled}>
          {content}
        </DrawerLayer>
      );
    };
    pages.openSheet(draw, { ...sheet, close: sheet.open }).then(() => controller.hidden(hide));
  });
  useEffect(() => controller.attach(() => show(false)), [controller]);

  const startsAtEdge = useEffectEvent((x: number, side: number) => {
    const box = area.current!.getBoundingClientRect();
    return (side > 0 ? x - box.left : box.right - x) <= edge;
  });
  useLayoutEffect(() => {
    const element = area.current!;
    const side = () => lineDirection(element);
    return followDrag(element, {
      axis: "x",
      takes(way, { clientX, target }) {
        if (way !== side() || !startsAtEdge(clientX, way) || contentTakes(target, element, "x", way)) return false;
        show(true);
        return true;
      },
      onMove: (distance) => surface.current && pull(surface.current, distance * side()),
      onEnd(distance, speed) {
        const opens = surface.current && release(surface.current, distance * side(), speed * side());
        if (opens) controller.open();
        else controller.close();
      },
    });
  }, [controller]);

  return (
    <div ref={area} className={styles.page}>
      {children}
    </div>
  );
}

interface DrawerLayerProps {
  surface: RefObject<HTMLDivElement | null>;
  label: string | undefined;
  extent: number;
  /** A finger holds it. */
  pulled: boolean;
  children: ReactNode;
}

function DrawerLayer({ surface, label, extent, pulled, children }: DrawerLayerProps) {
  const page = usePage();
  const onBack = useEffectEvent(() => page.back());
  useDialogName(surface, label);
  useLayoutEffect(() => {
    const element = surface.current!;
    element.focus({ preventScroll: true });
    if (pulled) pull(element, 0);
    const room = element.parentElement!;
    const side = () => lineDirection(room);
    return followDrag(room, {
      axis: "x",
      takes: (way, { target }) => way === -side() && !contentTakes(target, room, "x", way),
      onMove: (distance) => pull(element, element.offsetWidth + distance * side()),
      onEnd(distance, speed) {
        if (!release(element, element.offsetWidth + distance * side(), speed * side())) onBack();
      },
    });
  }, [surface, pulled]);
  return (
    <>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key does the same */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a screen reader has "back" */}
      <div className={styles.barrier} onClick={() => page.back()} />
      <div
        ref={surface}
        className={styles.surface}
        style={{ inlineSize: `${extent * 100}%` }}
        tabIndex={-1}
        role="dialog"
        aria-modal="true"
      >
        {children}
      </div>
    </>
  );
}

/** Shows so many px of the drawer. */
function pull(surface: HTMLElement, shown: number): void {
  const width = surface.offsetWidth;
  const share = Math.min(Math.max(shown / width, 0), 1);
  const { style } = surface;
  const barrier = (surface.previousElementSibling as HTMLElement).style;
  style.transition = barrier.transition = "none";
  style.transform = `translateX(${(share - 1) * width * lineDirection(surface)}px)`;
  barrier.opacity = String(share);
}

/** Lets go of it. The style sheet moves it on from here. Returns whether it is to be open. */
function release(surface: HTMLElement, shown: number, speed: number): boolean {
  for (const { style } of [surface, surface.previousElementSibling as HTMLElement]) {
    for (const property of ["transition", "transform", "opacity"]) style.removeProperty(property);
  }
  return Math.abs(speed) > flingSpeed ? speed > 0 : shown > surface.offsetWidth / 2;
}
