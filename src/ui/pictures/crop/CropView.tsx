/*
 * Lets the user choose a part of a picture in a sheet and closes the sheet with that part as a
 * file. Cropper and the slider share one zoom state, and the chosen ratio sets the shape of the
 * frame. Cropper reports the area under the frame as it changes; it is kept in a ref until the
 * user is done, when cutOut loads the picture from its address and cuts it. Going back closes the
 * sheet without a file.
 */
import { useRef, useState } from "react";
import Cropper from "react-easy-crop";
import "react-easy-crop/react-easy-crop.css";
import { logError } from "../../../foundation/log/logger";
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../controls/AppPillButton";
import { Chip } from "../../controls/Chip";
import { TopBar } from "../../controls/page/TopBar";
import { SizedAssetIcon } from "../../controls/SizedAssetIcon";
import { Slider } from "../../controls/Slider";
import { showToast } from "../../overlay/showToast";
import { usePage } from "../../pages/usePage";
import styles from "./CropView.module.css";
import type { CropOptions, CropRatio } from "./cropImage";
import { cutOut, type PictureArea } from "./cutOut";

interface CropViewProps extends CropOptions {
  /**
   * Read twice, by Cropper to show the picture and by cutOut to cut it, so it must stay valid
   * until the sheet closes.
   */
  address: string;
  originalRatio: number;
}

/**
 * Limits both the fingers and the slider, so neither can leave the range of the other.
 */
const most = 4;
const anyRatio: readonly CropRatio[] = ["1:1", "original", "3:2", "4:3", "16:9"];

/**
 * "16:9" gives 16 / 9, about 1.78. The word "original" has no numbers and must be handled before.
 */
function widthToHeight(ratio: `${number}:${number}`): number {
  const [width, height] = ratio.split(":").map(Number);
  return width! / height!;
}

/** A picture behind a frame. Fingers and arrow keys move it, fingers and the slider zoom it. */
export function CropView({ address, originalRatio, title, round = false, ratios = anyRatio }: CropViewProps) {
  const text = useTexts();
  const page = usePage();
  // The list must not be empty, as its first entry is the ratio at the start.
  const [ratio, setRatio] = useState(ratios[0]!);
  const [place, setPlace] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  const [busy, setBusy] = useState(false);
  // In the picture's pixels, and undefined until Cropper has first reported. Nothing drawn depends
  // on it, so a ref spares a render for each report.
  const area = useRef<PictureArea>(undefined);
  const aspect = ratio === "original" ? originalRatio : widthToHeight(ratio);

  async function finish() {
    if (!area.current) return;
    setBusy(true);
    try {
      // The file becomes the result of the openSheet call in cropImage. When cutting fails, close
      // is not reached, so the sheet stays open with the same area and the user can try again.
      page.close(await cutOut(address, area.current));
    } catch (error) {
      logError("Crop", "the picture can't be cut", error);
      showToast(text("unknownErrorTryAgain"), { type: "error" });
    } finally {
      setBusy(false);
    }
  }
  return (
    <div className={styles.view} role="dialog" aria-modal="true" aria-label={title}>
      <TopBar
        title={title}
        leading={
          <SizedAssetIcon
            name="v5/line/close"
            ariaLabel={text("commonCancel")}
            iconSize={24}
            boxSize={44}
            onTap={() => page.back()}
          />
        }
      />
      <div className={styles.picture}>
        <Cropper
          image={address}
          crop={place}
          zoom={zoom}
          aspect={aspect}
          maxZoom={most}
          cropShape={round && aspect === 1 ? "round" : "rect"}
          classes={{ cropAreaClassName: styles.frame }}
          disableAutomaticStylesInjection
          onCropChange={setPlace}
          onZoomChange={setZoom}
          onCropAreaChange={(_, pixels) => {
            // The first argument holds percentages, the second pixels, which is what cutOut needs.
            area.current = pixels;
          }}
        />
      </div>
      <div className={styles.tools}>
        <Slider value={zoom} min={1} max={most} onChange={setZoom} ariaLabel={text("pictureZoom")} />
        {ratios.length > 1 && (
          <div className={styles.ratios} role="group" aria-label={text("aspectRatio")}>
            {ratios.map((option) => (
              <Chip key={option} aria-pressed={option === ratio} onTap={() => setRatio(option)}>
                {option === "original" ? text("originalRatio") : option}
              </Chip>
            ))}
          </div>
        )}
        <AppPillButton label={text("done")} size="large" width="100%" busy={busy} onTap={finish} />
      </div>
    </div>
  );
}
