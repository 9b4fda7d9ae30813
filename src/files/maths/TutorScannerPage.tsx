import { useEffect, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { SweepHighlight } from "../../ui/controls/SweepHighlight";
import { ScanCornersPainter } from "../../ui/controls/shapes/ScanCornersPainter";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { useBackHandler } from "../../ui/pages/usePage";
import type { Rect } from "../../ui/pictures/crop/CropArea";
import { CropFrame, type CropFrameController } from "../../ui/pictures/crop/CropFrame";
import type { QuestionPhoto } from "./QuestionPhoto";
import { frameMargins, photoFrame, scaled } from "./questionFrames";
import styles from "./TutorScannerPage.module.css";
import { TutorScannerViewModel } from "./TutorScannerViewModel";

type Path = "/math_camera/scanner";

export function model({ mode, photo }: ParametersOf<Path>, page: PageHandle): TutorScannerViewModel {
  return new TutorScannerViewModel(page, mode, photo);
}

/** The photo of a question, with a frame around what is to be solved. After a reload the camera's page opens. */
export default function TutorScannerPage({ model: scanner }: PageProps<Path, TutorScannerViewModel>) {
  const text = useTexts();
  const frame = useRef<CropFrameController>(null);
  const isScanning = useNotifier(scanner, ({ isScanning }) => isScanning);
  const { photo } = scanner;
  useBackHandler(() => {
    scanner.cancelScan();
    return true;
  });
  useEffect(() => {
    if (!photo) scanner.cancelScan();
  }, [photo, scanner]);

  const barState = isScanning ? styles.hidden : "";
  return (
    <div className={styles.page}>
      <main className={styles.view}>
        <div className={styles.photo} aria-busy={isScanning || undefined}>
          {photo && (
            <CropFrame
              ref={frame}
              photo={photo.image}
              initialRect={(view, shown) => beginningOf(photo, view, shown)}
              margins={frameMargins}
              corner={<span />}
              cornerLabel={text("frameCorner")}
              decoration={
                isScanning ? (
                  <div className={styles.reading}>
                    <SweepHighlight duration={2000} />
                  </div>
                ) : (
                  <ScanCornersPainter />
                )
              }
              footer={
                <p className={styles.hint} role="status">
                  {text(isScanning ? "tutoringScanning" : "tutoringCenterQuestion")}
                </p>
              }
            />
          )}
        </div>
        <header className={`${styles.top} ${barState}`}>
          <SizedAssetIcon
            name="v3/line/close"
            ariaLabel={text("commonClose")}
            iconSize={24}
            boxSize={44}
            onTap={() => scanner.close()}
          />
          <SizedAssetIcon
            name="v3/line/refresh"
            ariaLabel={text("resetFrame")}
            iconSize={24}
            boxSize={44}
            onTap={() => frame.current?.reset()}
          />
        </header>
        <footer className={`${styles.bottom} ${barState}`} data-lower-bar>
          <TapOpacity onTap={() => scanner.cancelScan()}>{text("commonCancel")}</TapOpacity>
          <TapOpacity className={styles.solve} onTap={() => frame.current && scanner.solve(frame.current)}>
            {text("tutoringSolve")}
          </TapOpacity>
        </footer>
      </main>
    </div>
  );
}

/** Where the frame begins: around what lay in the camera's frame, also when the phone has been turned since. */
function beginningOf({ image, area }: QuestionPhoto, view: Rect, shown: Rect): Rect {
  if (!area) return photoFrame(view, shown);
  return scaled(area, (shown.right - shown.left) / image.width, { x: shown.left, y: shown.top });
}
