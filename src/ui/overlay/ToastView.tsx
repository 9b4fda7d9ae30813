import { useLayoutEffect, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { Icon } from "../theme/Icon";
import { toaster } from "./showToast";
import styles from "./ToastView.module.css";

/** From the input below it, in px. */
const distance = 8;

/** The inputs of all pages, which mark themselves with `data-lower-bar`. */
const lowerBars = () => [...document.querySelectorAll("[data-lower-bar]")];

/** That of the page on top. */
function findLowerBar(): Element | undefined {
  return lowerBars().find((bar) => bar.checkVisibility() && !bar.closest('[inert], [aria-hidden="true"]'));
}

export function ToastView() {
  const toast = useNotifier(toaster, ({ current }) => current);
  const region = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!toast) return;
    const { style, offsetParent } = region.current!;
    const place = () => {
      const bar = toast.place === "bottom" ? findLowerBar()?.getBoundingClientRect() : undefined;
      style.insetBlockEnd = bar ? `${offsetParent!.getBoundingClientRect().bottom - bar.top + distance}px` : "";
    };
    // The input grows meanwhile, or rises with the keyboard.
    const observer = new ResizeObserver(place);
    for (const moving of [offsetParent!, ...lowerBars()]) observer.observe(moving);
    return () => observer.disconnect();
  }, [toast]);
  // A screen reader hears only what changes in a region that it knows already.
  return (
    <div ref={region} className={styles.region} role="status" data-place={toast?.place}>
      {toast && (
        <div className={styles.toast} data-closed={toast.closed || undefined}>
          <Icon name={toast.icon} size={20} />
          <p className={styles.message}>{toast.message}</p>
        </div>
      )}
    </div>
  );
}
