import { clientLocale } from "../../foundation/device/clientLocale";
import { Notifier } from "../../foundation/Notifier";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { SamplePlayer } from "../SamplePlayer";
import { RealTimeScene, realTimeScenes } from "./RealTimeScene";

function exampleAddress(scene: RealTimeScene): string {
  return `${webBaseUrl()}/assets/audio/realtime_scene/${realTimeScenes[scene].example}-${clientLocale()}.mp3`;
}

/** The scene that is selected in the sheet, and the player of its sample. */
export class RealTimeSelectorViewModel extends Notifier {
  readonly #samples = new SamplePlayer();
  selected: RealTimeScene;

  constructor(current: RealTimeScene = RealTimeScene.tessor) {
    super();
    this.selected = current;
    this.#samples.state.subscribe(() => this.notifyListenersSafely());
    void this.#samples.play(exampleAddress(current));
    // Loads the other samples ahead, so that they sound at once.
    for (const scene of Object.values(RealTimeScene))
      services.fileCache.fetchFile(exampleAddress(scene)).catch(() => {});
  }

  get isPlaying(): boolean {
    return this.#samples.state.value === "playing";
  }

  /** Call it right in the tap, or the browser may refuse the sound. */
  selectScene(scene: RealTimeScene): void {
    if (scene === this.selected) return;
    this.selected = scene;
    this.notifyListenersSafely();
    void this.#samples.play(exampleAddress(scene));
  }

  override dispose(): void {
    this.#samples.stop();
    super.dispose();
  }
}
