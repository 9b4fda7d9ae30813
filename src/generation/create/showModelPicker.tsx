/*
 * Opens a sheet with a list of models and resolves with the one that is tapped. The list marks the
 * row whose id matches the current model, and a tap closes the sheet with its model, which becomes
 * the result of the promise. Nothing here stores the choice, so the caller has to apply it.
 */
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import type { GenerationModel } from "../engine/ImageModel";
import { GenerationModelIcon } from "./GenerationModelIcon";
import styles from "./showModelPicker.module.css";

/** Lets the user choose the model for pictures or videos. Returns nothing when they leave. */
export function showModelPicker<Model extends GenerationModel>(
  current: Model | undefined,
  models: readonly Model[],
): Promise<Model | undefined> {
  // Only the id of the current model goes in, so its row is marked even when the list holds
  // another object for the same model. Without a current model no row is checked. The title takes
  // its text from the plain function, as hooks work only while a component renders.
  return showAppSheet<Model>(<ModelPicker current={current?.model} models={models} />, { title: text("selectModel") });
}

/**
 * The base type is enough here: a row hands back an element of the caller's own list, so the
 * result is still a Model.
 */
function ModelPicker({ current, models }: { current: string | undefined; models: readonly GenerationModel[] }) {
  const text = useTexts();
  const sheet = usePage();
  return (
    <div className={styles.models} role="radiogroup" aria-label={text("selectModel")}>
      {models.map((model) => (
        <TapOpacity
          key={model.model}
          role="radio"
          aria-checked={model.model === current}
          className={styles.model}
          onTap={() => sheet.close(model)}
        >
          <GenerationModelIcon url={model.iconUrl} size={32} />
          <span className={styles.texts} dir="auto">
            <span className={styles.name}>
              {model.name}
              {model.isStar && <Icon name="v5/fill/added_favorite" size={16} className={styles.star} />}
              {model.isNew && <span className={styles.badge}>{text("newBadge")}</span>}
            </span>
            <span className={styles.description}>{model.description}</span>
          </span>
          {model.model === current && <Icon name="v5/line/checked_brand" size={22} className={styles.star} />}
        </TapOpacity>
      ))}
    </div>
  );
}
