import { memo } from "react";
import { useTexts } from "../../l10n/useTexts";
import { KeyedStrip } from "../../ui/controls/lists/KeyedStrip";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import type { ImageStyle } from "../engine/ImageModel";
import styles from "./StyleStrip.module.css";

interface StyleStripProps {
  options: readonly ImageStyle[];
  chosen: string | undefined;
  onChoose: (styleType: string) => void;
}

const keyOf = ({ styleType }: ImageStyle) => `style ${styleType}`;

/** The styles of a model side by side. */
export const StyleStrip = memo(function StyleStrip({ options, chosen, onChoose }: StyleStripProps) {
  const text = useTexts();
  return (
    <KeyedStrip
      items={options}
      keyOf={keyOf}
      startsAtKey={chosen === undefined ? undefined : `style ${chosen}`}
      className={styles.strip}
      ariaLabel={text("style")}
    >
      {({ styleType, styleName, styleThumb }) => (
        <TapOpacity className={styles.card} aria-pressed={styleType === chosen} onTap={() => onChoose(styleType)}>
          <NetworkImageView
            url={styleThumb}
            className={styles.cover}
            stretched
            fit="cover"
            placeholder={null}
            errorView={null}
          />
          <span className={styles.name}>{styleName}</span>
        </TapOpacity>
      )}
    </KeyedStrip>
  );
});
