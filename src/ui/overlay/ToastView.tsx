import { useSyncExternalStore } from "react";
import { Icon } from "../theme/Icon";
import { toaster } from "./showToast";
import styles from "./ToastView.module.css";

export function ToastView() {
  const toast = useSyncExternalStore(toaster.subscribe, () => toaster.current);
  // A screen reader hears only what changes in a region that it knows already.
  return (
    <div className={styles.region} role="status" data-place={toast?.place}>
      {toast && (
        <div className={styles.toast} data-closed={toast.closed || undefined}>
          <Icon name={toast.icon} size={20} />
          <p className={styles.message}>{toast.message}</p>
        </div>
      )}
    </div>
  );
}
