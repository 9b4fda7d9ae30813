/*
 * Shows which model and method are in use and lets the user change them, open the settings or pick
 * an effect. It appears both on the page and in the settings sheet, and differs there only in the
 * settings button. Each choice goes to the view model, whose new `config` then redraws the header.
 * Until a model is known, a text asks for one and the picker can't be opened.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { GenerationModelIcon } from "../../generation/create/GenerationModelIcon";
import { OptionDropdown } from "../../generation/create/OptionDropdown";
import type { VideoGenerationMethod } from "../../generation/engine/VideoModel";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { SpecialEffectStrip } from "./SpecialEffectStrip";
import { showVideoSettings } from "./showVideoSettings";
import type { VideoGenerationViewModel } from "./VideoGenerationViewModel";
import styles from "./VideoPanelHeader.module.css";

interface VideoPanelHeaderProps {
  page: VideoGenerationViewModel;
  /** Given in the sheet with all settings: there, the settings button closes the sheet. */
  closeSettings?: () => void;
}

/**
 * Needs an entry for each method, since `nameOf` looks the text up here. `as const` keeps the
 * values as literal keys instead of plain strings.
 */
const methodTexts = { imageToVideo: "imageToVideoMethod", textToVideo: "textToVideoMethod" } as const;

/** The model, its method, the button for all settings, and the model's effects. */
export function VideoPanelHeader({ page, closeSettings }: VideoPanelHeaderProps) {
  const text = useTexts();
  const model = useNotifier(page, ({ config }) => config?.model);
  const args = useNotifier(page, ({ config }) => config?.args);
  // The strip needs both a chosen effect and the method's `effectConfig`, so it is absent if
  // either is missing.
  const effect = useNotifier(page, ({ config }) => config?.specialEffect);
  // Taken from the model's own options, so the user can't choose a method that it lacks. The
  // dropdown appears only if there are at least two; with none or one there is nothing to choose.
  const methods = model?.argsOption.options.map(({ method }) => method) ?? [];
  const nameOf = (method: VideoGenerationMethod) => text(methodTexts[method]);
  return (
    <div className={styles.header}>
      <div className={styles.row}>
        <TapOpacity className={styles.model} aria-haspopup="dialog" onTap={model ? () => page.pickModel() : undefined}>
          {model && <GenerationModelIcon url={model.iconUrl} size={20} />}
          <span className={styles.name} dir="auto">
            {model?.name ?? text("selectModel")}
          </span>
          <Icon name="v5/line/litte_arrow_down" size={12} />
        </TapOpacity>
        {args && methods.length > 1 && (
          <OptionDropdown
            label={nameOf(args.method)}
            leading={
              <Icon
                name={args.method === "imageToVideo" ? "v5/line/image" : "v5/line/type_square"}
                size={20}
                className={styles.sign}
              />
            }
            chosen={nameOf(args.method)}
            options={methods.map((method) => ({ value: method, label: nameOf(method) }))}
            onChoose={(method) => page.selectMethod(method)}
          />
        )}
        <SizedAssetIcon
          name="v5/line/settings"
          ariaLabel={text(closeSettings ? "commonClose" : "settings")}
          iconSize={24}
          boxSize={44}
          className={styles.settings}
          onTap={closeSettings ?? (() => showVideoSettings(page))}
        />
      </div>
      {effect && args?.effectConfig && (
        <SpecialEffectStrip effects={args.effectConfig.options} chosen={effect} onChoose={page.setSpecialEffect} />
      )}
    </div>
  );
}
