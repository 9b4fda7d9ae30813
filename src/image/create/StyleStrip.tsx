/*
 * Shows styles as a strip of cards and reports the tapped one. The parent holds the choice; the
 * strip keeps a copy of the last offer and choice to tell a tap of its own from a change that came
 * from outside. Only an outside change raises the opening number, which is the key of the strip
 * and so mounts it again at the chosen card.
 */
import { memo, useState } from "react";
import type { ImageStyle } from "../../generation/engine/ImageModel";
import { useTexts } from "../../l10n/useTexts";
import { KeyedStrip } from "../../ui/controls/lists/KeyedStrip";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import styles from "./StyleStrip.module.css";

interface StyleStripProps {
  /** Stands on each card where there are several models. */
  modelName?: string;
  options: readonly ImageStyle[];
  chosen: string | undefined;
  onChoose: (styleType: string) => void;
}

/**
 * The start key in the strip below is built by hand in the same form, so both must change
 * together.
 */
const keyOf = ({ styleType }: ImageStyle) => `style ${styleType}`;

/** The styles of a model side by side. With other styles, or when not a tap has chosen, it opens anew at the chosen one. */
export const StyleStrip = memo(function StyleStrip({ modelName, options, chosen, onChoose }: StyleStripProps) {
  const text = useTexts();
  const offer = options.map(keyOf).join();
  const [shown, show] = useState({ offer, chosen, opening: 0 });
  // Setting state while rendering is allowed here because the stored values then equal the props,
  // so the next pass skips this line. An offer counts as new by its style types, not by array
  // identity, so an equal list built anew leaves the strip alone.
  if (shown.offer !== offer || shown.chosen !== chosen) show({ offer, chosen, opening: shown.opening + 1 });
  const choose = (styleType: string) => {
    // Notes the choice before the parent passes it back. When "b" then arrives as chosen, it
    // matches, opening stays the same and the strip keeps its scroll position.
    show({ ...shown, chosen: styleType });
    onChoose(styleType);
  };
  return (
    <KeyedStrip
      key={shown.opening}
      items={options}
      keyOf={keyOf}
      startsAtKey={chosen === undefined ? undefined : `style ${chosen}`}
      className={styles.strip}
      ariaLabel={text("style")}
    >
      {({ styleType, styleName, styleThumb }) => (
        <TapOpacity className={styles.card} aria-pressed={styleType === chosen} onTap={() => choose(styleType)}>
          <NetworkImageView
            url={styleThumb}
            className={styles.cover}
            stretched
            fit="cover"
            placeholder={null}
            errorView={null}
          />
          {modelName && (
            <span className={styles.model} dir="auto" aria-hidden>
              {modelName}
            </span>
          )}
          <span className={styles.name}>{styleName}</span>
        </TapOpacity>
      )}
    </KeyedStrip>
  );
});
