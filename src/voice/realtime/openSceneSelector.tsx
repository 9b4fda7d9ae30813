/*
 * Shows the scenes as a group of radio buttons in a sheet and hands the chosen one to whoever
 * opened it. The sheet's content owns one view model, which the cards share: a tap on a card
 * selects its scene there, and each card follows the model to show whether it's selected and
 * playing. The start button reads the selection, asks for the permissions and closes the sheet
 * with the result.
 */
import { useEffect, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { SoundWave } from "../../ui/controls/SoundWave";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./openSceneSelector.module.css";
import { RealTimeScene, realTimeScenes } from "./RealTimeScene";
import { RealTimeSelectorViewModel } from "./RealTimeSelectorViewModel";

type SceneSelectorFrom = "newChat" | "switchScene";

/** Lets the user hear the scenes and choose one. Returns undefined when they don't, or refuse the microphone. */
export function openSceneSelector(
  from: SceneSelectorFrom,
  current?: RealTimeScene,
): Promise<RealTimeScene | undefined> {
  return showAppSheet<RealTimeScene>(<SceneSelector from={from} current={current} />, { title: text("chatScene") });
}

function SceneSelector({ from, current }: { from: SceneSelectorFrom; current: RealTimeScene | undefined }) {
  const text = useTexts();
  const sheet = usePage();
  const [model, setModel] = useState<RealTimeSelectorViewModel>();
  const [isStarting, setStarting] = useState(false);
  // Created in an effect, so that each model has a cleanup that disposes of it, also when
  // `current` changes or the sheet closes while a scene plays.
  useEffect(() => {
    const opened = new RealTimeSelectorViewModel(current);
    setModel(opened);
    return () => opened.dispose();
  }, [current]);
  // The first render comes before the effect, so there is no model yet. Hooks have to stay above
  // this return.
  if (!model) return null;

  async function start(scene: RealTimeScene) {
    setStarting(true); // a second tap would find the question open, and close the sheet
    // Reported before the permissions are checked, so starts that end in a refusal count too.
    services.eventTracker.reportEvent("chat_audio_scene_start_click", { scene_index: scene, status: from });
    const isAllowed = await services.permissionHelper.checkPermissions(["microphone", "speechRecognition"]);
    // The sheet closes either way, so the button can stay busy. A refusal gives the caller the
    // same undefined as leaving the sheet.
    sheet.close(isAllowed ? scene : undefined);
  }
  return (
    <div className={styles.selector}>
      <div className={styles.scroller}>
        <div className={styles.cards} role="radiogroup" aria-label={text("chatScene")}>
          {Object.values(RealTimeScene).map((scene) => (
            <SceneCard key={scene} scene={scene} model={model} />
          ))}
        </div>
      </div>
      <div className={styles.start}>
        <AppPillButton
          label={text("startNow")}
          size="large"
          width="100%"
          busy={isStarting}
          onTap={() => start(model.selected)}
        />
      </div>
    </div>
  );
}

function SceneCard({ scene, model }: { scene: RealTimeScene; model: RealTimeSelectorViewModel }) {
  const text = useTexts();
  const isSelected = useNotifier(model, ({ selected }) => selected === scene);
  // The model has one `isPlaying` for all scenes, so it counts only for the selected card, or
  // every card would show the wave. It uses `isSelected` from the line above.
  const isPlaying = useNotifier(model, ({ isPlaying }) => isSelected && isPlaying);
  const { icon, name, description } = realTimeScenes[scene];
  return (
    <Tappable className={styles.card} role="radio" aria-checked={isSelected} onTap={() => model.selectScene(scene)}>
      <span className={styles.head}>
        {isPlaying ? <SoundWave size={24} /> : <Icon name={icon} size={24} />}
        {scene !== RealTimeScene.tessor && (
          <span className={styles.model}>
            <Icon name="v3/fill/chat_gpt_icon" size={16} />
            GPT-4o
          </span>
        )}
      </span>
      <span className={styles.name}>{name(text)}</span>
      <span className={styles.description}>{text(description)}</span>
    </Tappable>
  );
}
