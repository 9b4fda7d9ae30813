import { OptionDropdown } from "../../generation/create/OptionDropdown";
import type { CameraControlType } from "../../generation/engine/VideoModel";
import { text as currentText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { CameraMotionPreview } from "./CameraMotionPreview";
import styles from "./VideoOptionPanel.module.css";

interface CameraControlRowProps {
  options: readonly CameraControlType[];
  type: CameraControlType;
  /** The motion's strength, from -10 to 10. Only some motions have one. */
  range: number;
  onChange: (type: CameraControlType, range: number) => void;
}

const names = {
  none: "cameraNone",
  vertical: "cameraVerticalPanning",
  horizontal: "cameraHorizontalPanning",
  zoom: "cameraZoom",
  pan: "cameraHorizontalTilting",
  tilt: "cameraVerticalTilting",
  roll: "cameraRotational",
  down_back: "cameraPanDownZoomOut",
  forward_up: "cameraZoomInPanUp",
  right_turn_forward: "cameraRotateRightZoomIn",
  left_turn_forward: "cameraRotateLeftZoomIn",
} as const;

/** Returns the motion's name. Where the app has no text for it, that's the service's own name. */
export function cameraMotionLabel(type: CameraControlType): string {
  return type in names ? currentText(names[type as keyof typeof names]) : type;
}

/** Lets the user choose the camera's motion, and shows a sketch of it. */
export function CameraControlRow({ options, type, range, onChange }: CameraControlRowProps) {
  const text = useTexts();
  return (
    <>
      <OptionDropdown
        wide
        label={cameraMotionLabel(type)}
        chosen={cameraMotionLabel(type)}
        options={options.map((option) => ({ value: option, label: cameraMotionLabel(option) }))}
        onChoose={(chosen) => chosen !== type && onChange(chosen, 0)}
      />
      <CameraMotionPreview type={type} range={range} onChange={(range) => onChange(type, range)} />
      <p className={styles.hint}>{text("cameraMotionExplanation")}</p>
    </>
  );
}
