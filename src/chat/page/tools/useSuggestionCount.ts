import { useEffect, useState } from "react";
import { Notifier } from "../../../foundation/Notifier";
import { loadArea, services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";

const nobody = new Notifier();

/** How much the assistant wants to remember or forget, as far as that is known: no page waits for it. */
export function useSuggestionCount(): number {
  const [isLoaded, setLoaded] = useState(false);
  useEffect(() => {
    loadArea("memory").then(
      () => setLoaded(true),
      () => {}, // the next page tries again
    );
  }, []);
  return useNotifier(isLoaded ? services.tessorMemory.suggestions : nobody, () =>
    isLoaded ? (services.tessorMemory.suggestions.total ?? 0) : 0,
  );
}
