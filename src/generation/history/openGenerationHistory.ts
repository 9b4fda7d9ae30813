import { pages } from "../../ui/pages/pages";
import type { GenerationHistoryType } from "./GenerationHistoryType";

/** Shows all that was made. Where it lies below already, the user gets back to it. */
export function openGenerationHistory(type: GenerationHistoryType): void {
  if (!pages.popTo("/ai_image_history")) void pages.push("/ai_image_history", { initType: type });
}
