import type { ReactNode } from "react";
import { Icon } from "../theme/Icon";
import styles from "./ImagePlaceholder.module.css";

interface ImagePlaceholderProps {
  size?: number;
  error?: boolean;
  /** In place of the icon. */
  children?: ReactNode;
}

/** Fills the box of a picture that isn't there yet, or never will be. */
export function ImagePlaceholder({ size = 48, error = false, children }: ImagePlaceholderProps) {
  return (
    <div className={styles.placeholder}>
      {children ?? <Icon name={error ? "v3/other/image_error" : "v3/other/image_loading"} size={size} />}
    </div>
  );
}
