/*
 * Opens a sheet of the configured models in three groups, with a standard option for having no
 * model set. `choose` hands a tapped model to `appConfigManager` and closes the sheet, while the
 * info button beside an option opens a description and leaves the choice alone. The lists and the
 * selected key are watched, so the options follow the config while the sheet is open.
 */
import { type ModelInfo, ModelTagEnum } from "../../../data/records/ModelInfo";
import { flattenModelGroups } from "../../../data/records/ModelListV2";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { type PlainMessageKey, text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import { MissingList } from "./MissingList";
import { ModelIcon } from "./ModelIcon";
import styles from "./Picker.module.css";
import { PickerOption } from "./PickerOption";
import { showModelInfo } from "./showModelInfo";

/**
 * Pairs a group's key in the model lists with its heading, in the order shown. A group that isn't
 * named here gets no section, even if it has models.
 */
const groups = [
  ["advance", "advancedModels"],
  ["inference", "reasoningModels"],
  ["basic", "standardModels"],
] as const satisfies readonly (readonly [string, PlainMessageKey])[];

/** Lets the user choose the model for the persona's chats. A choice that comes after `lifetime` doesn't count. */
export async function showModelPicker(lifetime: AbortSignal): Promise<void> {
  await showAppSheet(<ModelPicker lifetime={lifetime} />, { title: text("models") });
}

function ModelPicker({ lifetime }: { lifetime: AbortSignal }) {
  const texts = useTexts();
  const sheet = usePage();
  const { appConfigManager } = services;
  const lists = useNotifier(appConfigManager.tessorModelListV2) ?? {};
  const chosenKey = useNotifier(appConfigManager.selectedModel)?.key;

  async function choose(model: ModelInfo | undefined) {
    // Keys are compared, not objects, so a model that was loaded anew still counts as the chosen
    // one. With no model selected, the standard option gives undefined on both sides and just
    // closes the sheet.
    if (model?.key !== chosenKey) await appConfigManager.changeTessorModel(model, lifetime);
    sheet.close();
  }
  if (!flattenModelGroups(lists).length) return <MissingList text={texts("noModels")} />;
  return (
    <div className={styles.options} role="radiogroup" aria-label={texts("models")}>
      {groups.map(([group, title]) => {
        const models = lists[group] ?? [];
        if (!models.length) return null;
        // The standard option heads the `basic` group; for the others the expression yields
        // `false`, which React doesn't draw. Keys such as `basic`, `default` and `basic/x` keep
        // the heading, the standard option and the models apart in one array.
        return [
          <h3 key={group} className={styles.group}>
            {texts(title)}
          </h3>,
          group === "basic" && (
            <PickerOption
              key="default"
              icon={<ModelIcon model={undefined} size={24} />}
              name={texts("basicModel")}
              chosen={!chosenKey}
              onTap={() => choose(undefined)}
            />
          ),
          ...models.map((model) => (
            <PickerOption
              key={`${group}/${model.key}`}
              icon={<ModelIcon model={model} size={24} />}
              name={model.name}
              badge={model.tag === ModelTagEnum.inHouse ? texts("inHouseModel") : undefined}
              chosen={model.key === chosenKey}
              onTap={() => choose(model)}
              action={
                <SizedAssetIcon
                  className={styles.info}
                  name="v3/line/info"
                  ariaLabel={texts("aboutModel", { model: model.name })}
                  iconSize={16}
                  boxSize={44}
                  onTap={() => showModelInfo(model)}
                />
              }
            />
          )),
        ];
      })}
    </div>
  );
}
