import { useEffect } from "react";
import { keyboard } from "../../../ui/viewport";
import type { VeskConversationInputViewModel } from "../../input/VeskConversationInputViewModel";

/** Closing the on-screen keyboard leaves the field. Some browsers keep the focus in it. */
export function useLeaveWithKeyboard(input: VeskConversationInputViewModel): void {
  useEffect(() => {
    if (!matchMedia("(pointer: coarse)").matches) return;
    let wasOpen = false;
    let width = innerWidth;
    return keyboard.subscribe(({ isOpen }) => {
      // To turn the phone or to zoom in closes nothing.
      const isSameView = innerWidth === width && visualViewport?.scale === 1;
      if (wasOpen && !isOpen && isSameView) input.unfocusInput();
      wasOpen = isOpen;
      width = innerWidth;
    });
  }, [input]);
}
