import { Icon } from "../../../../ui/theme/Icon";
import type { StepLook } from "./stepLooks";

/** Stands before a step's line, in the colour of its kind. */
export function StepIcon({ look: { icon, colour } }: { look: StepLook }) {
  return (
    <span style={{ color: `var(${colour})` }}>
      <Icon name={icon} size={16} />
    </span>
  );
}
