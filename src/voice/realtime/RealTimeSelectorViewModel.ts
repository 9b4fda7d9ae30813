import { clientLocale } from "../../foundation/device/clientLocale";
import { Notifier } from "../../foundation/Notifier";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { SamplePlayer } from "../SamplePlayer";
import { RealTimeScene, realTimeScenes } from "./RealTimeScene";

function exampleAddress(scene: RealTimeScene): string {
  return `${webBaseUrl()}/assets/audio/realtime_scene/${realTimeScenes[scene].example}-${clientLocale()}.mp3`;
}

/** The scene that is about to be chosen, and how it sounds. */
export class RealTimeSelectorViewModel extends Notifier {
  readonly #samples = new SamplePlayer();
  selected: RealTimeScene;

  constructor(current: RealTimeScene = RealTimeScene.tessor) {
    super();
    this.selected = current;
    this.#samples.state.subscribe(() => this.notifyListenersSafely());
    void this.#samples.play(exampleAddress(current));
    // The others are there by the time somebody taps them.
    for (const scene of Object.values(RealTimeScene))
      services.fileCache.fetchFile(exampleAddress(scene)).catch(() => {});
  }

  get isPlaying(): boolean {
    return this.#samples.state.value === "playing";
  }

  /** To be called in the tap itself, or the browser may refuse the sound. */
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
