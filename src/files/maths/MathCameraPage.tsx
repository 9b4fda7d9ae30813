/*
 * Shows the live camera with a frame for the question, and hands the photo on to the next page.
 * Both the shutter and the photo button end in the view model, which makes the picture and puts
 * the scanner's page in place of this one, so nothing is returned to the opener. Without a camera,
 * `NoPicture` takes the place of the video, while choosing a photo still works.
 */
import { useEffect, useRef, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import { holeClipPath } from "../../ui/controls/shapes/holeClipPath";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { type ElementSize, useElementSize } from "../../ui/controls/useElementSize";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { usePage } from "../../ui/pages/usePage";
import type { LiveCamera } from "../camera/LiveCamera";
import { LiveVideo } from "../camera/LiveVideo";
import styles from "./MathCameraPage.module.css";
import { MathCameraViewModel } from "./MathCameraViewModel";
import { cameraFrame, frameMargins, isLow } from "./questionFrames";
import { ScannerModeSelector } from "./ScannerModeSelector";

/**
 * Unless the parameters say otherwise, the camera stays off until the user turns it on with the
 * button in `NoPicture`.
 */
export function model({ isAsked = false }: ParametersOf<"/math_camera">, page: PageHandle): MathCameraViewModel {
  return new MathCameraViewModel(page, isAsked);
}

/** Takes a photo of a question, or lets the user choose one. */
export default function MathCameraPage({ model: math }: PageProps<"/math_camera", MathCameraViewModel>) {
  const text = useTexts();
  const page = usePage();
  const video = useRef<HTMLVideoElement>(null);
  // The same size places the frame on the screen and tells `takePicture` what to cut out. For a
  // view of 400 × 800 and a video of 1080 × 1920 the scale is min(2.7, 2.4) = 2.4, so the photo
  // gets the middle 960 × 1920 pixels.
  const [box, view] = useElementSize<HTMLDivElement>();
  const live = useNotifier(math, ({ camera }) => camera);
  const mode = useNotifier(math, ({ mode }) => mode);
  const isTaking = useNotifier(math, ({ isTaking }) => isTaking);
  /** The camera whose first picture has loaded. */
  const [seen, setSeen] = useState<LiveCamera>();
  // Before the first picture the video has no size to calculate with. Comparing with `live` makes
  // the shutter wait again after the camera was closed and reopened, since that gives a new
  // `LiveCamera`.
  const isReady = live !== undefined && seen === live && !isTaking;
  // Begins to load this module once, after mounting, so that a later import of it needn't start
  // from nothing.
  useEffect(() => afterFrame(() => void import("./TutorScannerPage")), []);

  return (
    <div className={styles.page}>
      <main ref={box} className={styles.view}>
        {live ? (
          <>
            <LiveVideo ref={video} camera={live} className={styles.video} onLoadedData={() => setSeen(live)} />
            <Frame view={view} />
          </>
        ) : (
          <NoPicture math={math} />
        )}
        <SizedAssetIcon
          className={styles.close}
          name="v3/line/close"
          ariaLabel={text("commonClose")}
          iconSize={24}
          boxSize={44}
          onTap={() => page.back()}
        />
        <footer className={styles.controls} data-lower-bar={isLow(view) ? undefined : true}>
          <ScannerModeSelector mode={mode} onSelect={(mode) => math.selectScannerMode(mode)} />
          <div className={styles.buttons}>
            <SizedAssetIcon
              className={styles.side}
              name="v3/line/image"
              ariaLabel={text("choosePhotos")}
              iconSize={20}
              boxSize={48}
              onTap={isTaking ? undefined : () => math.selectPhoto()}
            />
            <TapOpacity
              className={styles.shutter}
              ariaLabel={text("takePhoto")}
              aria-busy={isTaking || undefined}
              onTap={isReady ? () => math.takePicture(video.current!, view) : undefined}
            >
              {isTaking && <Spinner size={65.8} stroke={2} color="#fff" />}
            </TapOpacity>
            <Flashlight math={math} isReady={isReady} />
          </div>
        </footer>
      </main>
    </div>
  );
}

/**
 * Draws the veil, the frame and the hint from `cameraFrame`, which `takePicture` also uses for the
 * photo's `area`. A change to only one of them would mark another part than the user saw.
 */
function Frame({ view }: { view: ElementSize }) {
  const text = useTexts();
  const { left, top, right, bottom } = cameraFrame(view);
  const [width, height] = [right - left, bottom - top];
  const room = frameMargins(view);
  return (
    <>
      <div className={styles.veil} style={{ clipPath: holeClipPath(view, { x: left, y: top, width, height }) }} />
      <div className={styles.frame} style={{ left, top, width, height }} />
      <p className={styles.hint} style={{ top: bottom + 12, left: room.left + 12, right: room.right + 12 }}>
        {text("tutoringCenterQuestion")}
      </p>
    </>
  );
}

/**
 * A fault shows its reason and the button, a camera not yet asked for only the button, and one
 * that is opening the spinner. `open` sets `isAsked` and clears the fault, so a tap leads straight
 * to the spinner.
 */
function NoPicture({ math }: { math: MathCameraViewModel }) {
  const text = useTexts();
  const fault = useNotifier(math, ({ fault }) => fault);
  const isAsked = useNotifier(math, ({ isAsked }) => isAsked);
  return (
    <div className={styles.off}>
      {fault && <p>{text(fault)}</p>}
      {fault || !isAsked ? (
        <AppPillButton label={text("turnOnCamera")} type="secondary" onTap={() => math.open()} />
      ) : (
        <Spinner color="#fff" />
      )}
    </div>
  );
}

function Flashlight({ math, isReady }: { math: MathCameraViewModel; isReady: boolean }) {
  const text = useTexts();
  // The torch's state is read from the camera at each notification, so `toggleFlashlight` has to
  // notify after switching.
  const isOn = useNotifier(math, ({ camera }) => camera?.isTorchOn ?? false);
  // Some browsers know the camera's abilities only after the first picture. This is read while
  // rendering, and the change of `isReady` brings the render that asks again.
  const canLight = isReady && math.camera?.hasTorch;
  return (
    <SizedAssetIcon
      className={`${styles.side} ${isOn ? styles.lit : ""}`}
      name={isOn ? "v3/line/flashlight_on" : "v3/line/flashlight_off"}
      ariaLabel={text(isOn ? "turnOffFlashlight" : "turnOnFlashlight")}
      iconSize={20}
      boxSize={48}
      onTap={canLight ? () => math.toggleFlashlight() : undefined}
    />
  );
}
