import type { PlainMessageKey } from "../../l10n/texts";
import type { MathScannerMode } from "./MathScannerMode";

interface Subject {
  readonly mode: MathScannerMode;
  readonly label: PlainMessageKey;
  /** The bot that answers questions about the subject. */
  readonly botUid: string;
}

/** In the order on the screen. */
export const subjects: readonly Subject[] = [
  { mode: "math", label: "tutoringMath", botUid: "math" },
  { mode: "general", label: "tutoringAllSubjects", botUid: "all_subjects" },
  { mode: "geometry", label: "tutoringGeometry", botUid: "geometry" },
];
