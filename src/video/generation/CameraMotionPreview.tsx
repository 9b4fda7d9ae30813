import { type CSSProperties, useState } from "react";
import { type CameraControlType, isAdjustable } from "../../generation/engine/VideoModel";
import { Slider } from "../../ui/controls/Slider";
import { Icon } from "../../ui/theme/Icon";
import { cameraMotionLabel } from "./CameraControlRow";
import styles from "./CameraMotionPreview.module.css";
import { sketchTransform } from "./sketchTransform";

interface CameraMotionPreviewProps {
  type: CameraControlType;
  range: number;
  onChange: (range: number) => void;
}

/** Sketches the camera's motion with a frame, and lets the user choose its strength. */
export function CameraMotionPreview({ type, range, onChange }: CameraMotionPreviewProps) {
  /** The motion whose slider was used last: its frame follows the finger at once. For others the frame glides. */
  const [slidType, setSlidType] = useState<CameraControlType>();
  const label = cameraMotionLabel(type);
  return (
    <div className={styles.preview}>
      <div className={styles.stage}>
        <div
          className={styles.frame}
          data-slid={slidType === type || undefined}
          style={{ "--transform": sketchTransform(type, range) } as CSSProperties}
        />
        <Icon name="v5/line/ocr" size={24} className={styles.finder} />
      </div>
      {isAdjustable(type) && (
        <>
          <div className={styles.line}>
            <span>{label}</span>
            <span className={styles.amount}>{range.toFixed(1)}</span>
          </div>
          <Slider
            value={range}
            min={-10}
            max={10}
            ariaLabel={label}
            onChange={(value) => {
              setSlidType(type);
              onChange(value);
            }}
          />
        </>
      )}
    </div>
  );
}
