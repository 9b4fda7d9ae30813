import { useEffect, useState } from "react";
import { UnsentText } from "../data/UnsentText";
import { useNotifier } from "../foundation/useNotifier";

/** The text of a field that begins empty. It is kept until the component goes. */
export function useUnsentText(place: string): [text: string, write: (text: string) => void] {
  const [unsent] = useState(() => new UnsentText(place, ""));
  useEffect(() => () => unsent.forget(), [unsent]);
  return [useNotifier(unsent), (text) => unsent.set(text)];
}
