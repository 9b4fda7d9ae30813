/*
 * Draws a model's picture, cropped to fill, or a built-in icon when there is no model. Both get
 * the same square of `size`, so one can replace the other without a different size being passed.
 */
import type { ModelInfo } from "../../../data/records/ModelInfo";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./ModelIcon.module.css";

/** Stands for a model, and without one for the standard model. */
export function ModelIcon({ model, size }: { model: ModelInfo | undefined; size: number }) {
  return (
    <span className={`${styles.icon} ${model ? styles.picture : ""}`} style={{ inlineSize: size, blockSize: size }}>
      {model ? (
        <NetworkImageView url={model.iconUrl} width={size} height={size} fit="cover" />
      ) : (
        <Icon name="v3/fill/chat_normal_model_icon" size={size} />
      )}
    </span>
  );
}
