import { useNotifier } from "../foundation/useNotifier";
import { currentTexts, type TextLookup } from "./texts";

/** The look-up of the app's language. It is a new function after a change of the language, so memoised parts follow. */
export function useTexts(): TextLookup {
  return useNotifier(currentTexts).text;
}
