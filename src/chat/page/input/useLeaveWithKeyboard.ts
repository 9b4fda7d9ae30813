import { useEffect } from "react";
import { windowSize } from "../../../ui/viewport";
import type { VeskConversationInputViewModel } from "../../input/VeskConversationInputViewModel";

/** In px. Less than any keyboard, more than a browser's bar that comes and goes. */
const lowest = 100;

/** Who closes the on-screen keyboard has left the field. Some browsers keep the focus in it. */
export function useLeaveWithKeyboard(input: VeskConversationInputViewModel): void {
  useEffect(() => {
    const view = visualViewport;
    if (!view || !matchMedia("(pointer: coarse)").matches) return;
    let wasOpen = false;
    let width = innerWidth;
    const check = () => {
      const isOpen = view.height < windowSize.value.heightValue - lowest;
      if (wasOpen && !isOpen && innerWidth === width) input.unfocusInput();
      wasOpen = isOpen;
      width = innerWidth; // the phone was turned: that closes nothing
    };
    view.addEventListener("resize", check);
    return () => view.removeEventListener("resize", check);
  }, [input]);
}
