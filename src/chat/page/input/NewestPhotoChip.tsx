/*
 * Turns a fresh picture from latestPhoto into a chip that attaches it. One effect takes the
 * picture out of that shared place and makes an address for it; a second one ends the offer after
 * a while or on a press elsewhere. A tap has the file manager keep the file and adds the result to
 * the input's attachments.
 */
import { useEffect, useRef, useState } from "react";
import { latestPhoto } from "../../../foundation/pictures/latestPhoto";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { pages } from "../../../ui/pages/pages";
import { usePage } from "../../../ui/pages/usePage";
import { botAllowsImages } from "../../input/botAllows";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./NewestPhotoChip.module.css";

/** In ms. */
const newFor = 15_000;
const offeredFor = 30_000;

/** Offers the picture that the user has just saved or pasted. */
export function NewestPhotoChip({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isSeen = useIsSeen();
  const newest = useNotifier(latestPhoto);
  const isTaken = useNotifier(host, ({ bot }) => botAllowsImages(bot));
  const [offered, setOffered] = useState<{ file: File; address: string }>();
  const chip = useRef<HTMLDivElement>(null);

  useEffect(() => {
    // While the page is covered or the bot takes no images, the picture stays where it is and is
    // looked at again on a change, but its age goes on counting.
    if (!newest || !isSeen || !isTaken) return;
    // Cleared before the age is checked, so that a picture that is too old is used up as well. One
    // first seen after 14 s is offered, after 16 s it isn't.
    latestPhoto.set(undefined);
    if (Date.now() - newest.savedAt > newFor) return;
    host.trackChatEvent("chat_send_latest_photo_show");
    setOffered({ file: newest.file, address: URL.createObjectURL(newest.file) });
  }, [newest, isSeen, isTaken, host]);

  useEffect(() => {
    if (!offered) return;
    const withdraw = () => setOffered(undefined);
    const onPress = ({ target }: PointerEvent) => {
      // A press on the chip itself must not withdraw it, or it would be gone before its tap
      // arrives.
      if (!chip.current?.contains(target as Node)) withdraw();
    };
    const timer = setTimeout(withdraw, offeredFor);
    document.addEventListener("pointerdown", onPress, { capture: true });
    return () => {
      clearTimeout(timer);
      document.removeEventListener("pointerdown", onPress, { capture: true });
      // This also runs when another picture takes over or the chip is unmounted, so the address
      // doesn't keep the file in memory.
      URL.revokeObjectURL(offered.address);
    };
  }, [offered]);

  if (!offered) return null;
  const attach = async () => {
    host.trackChatEvent("chat_send_latest_photo_click");
    // Withdrawn before the wait, so that the chip can't be tapped again meanwhile; the file itself
    // outlives its address.
    setOffered(undefined);
    host.input.attachments.add(...(await services.fileManager.keepAll([offered.file])));
  };
  return (
    <div ref={chip} className={styles.place}>
      <TapOpacity className={styles.chip} onTap={attach}>
        {text("photo")}
        <img className={styles.photo} src={offered.address} alt="" />
      </TapOpacity>
    </div>
  );
}

/** Whether neither a page nor a sheet lies above. */
function useIsSeen(): boolean {
  const page = usePage();
  return useNotifier(pages, ({ drawing }) =>
    drawing.entries.some(({ entry, covered, closed }) => entry === page && !covered && !closed),
  );
}
