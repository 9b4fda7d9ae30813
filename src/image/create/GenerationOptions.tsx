/*
 * Draws the controls for model, style, aspect ratio and number of pictures from the page's current
 * config. Each choice goes back to the view model, which fits a new config to it and notifies, and
 * that brings the new values here. A control whose config the model lacks is left out.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { GenerationModelIcon } from "../../generation/create/GenerationModelIcon";
import { OptionDropdown } from "../../generation/create/OptionDropdown";
import { RatioGlyph } from "../../generation/create/RatioGlyph";
import { imageModelShortName } from "../../generation/engine/ImageModel";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./GenerationOptions.module.css";
import type { ImageGenerationViewModel } from "./ImageGenerationViewModel";
import { StyleStrip } from "./StyleStrip";

/** What the chosen model lets one choose. A letter that is typed draws nothing of it again. */
export function GenerationOptions({ page }: { page: ImageGenerationViewModel }) {
  const text = useTexts();
  // Selects single parts because the view model makes a new config object for every typed letter.
  // These parts keep their identity or value in the copy, whereas the whole config would differ
  // each time.
  const model = useNotifier(page, ({ config }) => config?.model);
  const args = useNotifier(page, ({ config }) => config?.args);
  // The strip gets page.chooseStyle without a wrapper; this works because it is an arrow function
  // held in a field and so keeps its this.
  const style = useNotifier(page, ({ config }) => config?.imageStyle?.styleType);
  const ratio = useNotifier(page, ({ config }) => config?.aspectRatio?.name);
  const count = useNotifier(page, ({ config }) => config?.count);
  // There is no config until a model is known. The return has to stay below the hooks, which React
  // needs in the same order on every render.
  if (!model || !args) return null;
  const { styleConfig, aspectRatioConfig, countConfig } = args;
  // Above ten the label rounds down to full tens: 23 styles are announced with a count of 20,
  // while 10 or fewer are given exactly.
  const styleCount = styleConfig?.options.length ?? 0;
  return (
    <div className={styles.options}>
      <div className={styles.row}>
        <TapOpacity className={styles.model} aria-haspopup="dialog" onTap={() => page.pickModel()}>
          <GenerationModelIcon url={model.iconUrl} size={24} />
          <span className={styles.name} dir="auto">
            {model.name}
          </span>
          <Icon name="v5/line/litte_arrow_down" size={16} />
        </TapOpacity>
        {styleConfig && (
          <span className={styles.count}>
            <Icon name="v5/line/colors" size={16} />
            {styleCount > 10
              ? text("stylePlusCount", { count: styleCount - (styleCount % 10) })
              : text("styleCount", { count: styleCount })}
          </span>
        )}
      </div>
      {styleConfig && (
        <StyleStrip
          modelName={imageModelShortName(model)}
          options={styleConfig.options}
          chosen={style}
          onChoose={page.chooseStyle}
        />
      )}
      {(aspectRatioConfig || countConfig) && (
        <div className={styles.row}>
          {aspectRatioConfig && (
            <OptionDropdown
              label={`${text("aspectRatio")} ${ratio}`}
              chosen={ratio ?? ""}
              options={aspectRatioConfig.options.map(({ name, aspectRatio }) => ({
                value: name,
                label: name,
                trailing: <RatioGlyph aspectRatio={aspectRatio} />,
              }))}
              onChoose={(aspectRatio) => page.choose({ aspectRatio })}
            />
          )}
          {countConfig && (
            <OptionDropdown
              label={text("countLabel", { count: count ?? 1 })}
              chosen={String(count)}
              options={countConfig.options.map((value) => ({ value, label: String(value) }))}
              onChoose={(imageCount) => page.choose({ imageCount })}
            />
          )}
        </div>
      )}
    </div>
  );
}
