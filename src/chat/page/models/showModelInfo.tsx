/*
 * Puts a model's icon, name and description on a plain sheet with one button that closes it. The
 * promise of `showModelInfo` lasts as long as that of `showPlainSheet`. The description only reads
 * the model it is given, so opening it from the picker doesn't change which model is chosen.
 */
import type { ModelInfo } from "../../../data/records/ModelInfo";
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../../ui/controls/AppPillButton";
import { showPlainSheet } from "../../../ui/pages/showPlainSheet";
import { usePage } from "../../../ui/pages/usePage";
import { ModelIcon } from "./ModelIcon";
import styles from "./showModelInfo.module.css";

/** Tells what a model is good at. */
export async function showModelInfo(model: ModelInfo): Promise<void> {
  await showPlainSheet(<ModelDescription model={model} />, { barrier: "dark", radius: 24 });
}

function ModelDescription({ model }: { model: ModelInfo }) {
  const text = useTexts();
  const sheet = usePage();
  return (
    <div className={styles.description}>
      <ModelIcon model={model} size={40} />
      <h2 className={styles.name} dir="auto">
        {model.name}
      </h2>
      <p className={styles.text} dir="auto">
        {model.description}
      </p>
      <AppPillButton label={text("gotIt")} size="large" type="secondary" width="100%" onTap={() => sheet.close()} />
    </div>
  );
}
