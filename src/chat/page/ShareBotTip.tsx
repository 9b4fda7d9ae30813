import { type ReactNode, useCallback, useEffect, useState } from "react";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { FeatureTipPopover } from "../../ui/overlay/FeatureTipPopover";
import { useChat } from "./CurrentChat";

/** In ms. */
const readingTime = 4000;

/** Tells the user once, after making a bot, that it can be shared. It points at the button in it. */
export function ShareBotTip({ children }: { children: ReactNode }) {
  const text = useTexts();
  const { isNewBot } = useChat();
  const [isShown, setShown] = useState(() => isNewBot && readSetting("shareBotTips"));
  const end = useCallback(() => {
    setShown(false);
    void writeSetting("shareBotTips", false);
  }, []);
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(end, readingTime);
    return () => clearTimeout(timer);
  }, [isShown, end]);
  if (!isShown) return children;
  return (
    <FeatureTipPopover show tip={text("shareToFriends")} onTap={end} onClose={end}>
      {children}
    </FeatureTipPopover>
  );
}
