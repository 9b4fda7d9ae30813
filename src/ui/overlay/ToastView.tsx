import { useLayoutEffect, useRef, useSyncExternalStore } from "react";
import { Icon } from "../theme/Icon";
import { toaster } from "./showToast";
import styles from "./ToastView.module.css";

export function ToastView() {
  const toast = useSyncExternalStore(toaster.subscribe, () => toaster.current);
  const region = useRef<HTMLDivElement>(null);
  const isShown = toast !== undefined;
  useLayoutEffect(() => {
    if (!isShown) return;
    const bars = [...document.querySelectorAll("[data-lower-bar]")];
    const bar = bars.find(
      (each) => each.checkVisibility({ contentVisibilityAuto: true }) && !each.closest('[aria-hidden="true"]'),
    );
    const room = region.current!.offsetParent!.getBoundingClientRect().bottom;
    region.current!.style.insetBlockEnd =
      bar && toast.place === "bottom" ? `${room - bar.getBoundingClientRect().top + 8}px` : "";
  }, [isShown, toast]);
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
