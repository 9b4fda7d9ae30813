/*
 * Opens a sheet with the picture on a card, captures that card as an image file, and shares or
 * saves the file. The capture starts as soon as the card reports that its picture is shown, and
 * both buttons then wait for the same promise. A successful action closes the sheet with true,
 * which becomes the result for the caller; a dismissed or failed one leaves the sheet open.
 */
import { useEffect, useRef, useState } from "react";
import { logError } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { saveFile, shareFile } from "../../platform/shareSheet";
import { showToast } from "../../ui/overlay/showToast";
import { showPlainSheet } from "../../ui/pages/showPlainSheet";
import { usePage } from "../../ui/pages/usePage";
import { capture } from "../../ui/pictures/capture";
import { Icon } from "../../ui/theme/Icon";
import { LightThemeScope } from "../../ui/theme/LightThemeScope";
import { Tappable } from "../../ui/touch/Tappable";
import { ConversationShareCard } from "./ConversationShareCard";
import { SharePanel } from "./SharePanel";
import styles from "./showSharePreview.module.css";

/** Shows the picture on its card. Returns true once the card was saved or shared. */
export async function showSharePreview(picture: Blob): Promise<boolean> {
  const look = { background: "transparent", barrier: "dark", radius: 0, heightFactor: 1 } as const;
  // Any other way of closing the sheet gives a result that isn't true, and so counts as false.
  return (await showPlainSheet<true>(<SharePreview picture={picture} />, look)) === true;
}

function SharePreview({ picture }: { picture: Blob }) {
  const text = useTexts();
  const sheet = usePage();
  const card = useRef<HTMLDivElement>(null);
  // The initializer runs on mounting, not on each render, so the card keeps one address until the
  // effect's cleanup releases it.
  const [address] = useState(() => URL.createObjectURL(picture));
  const [working, setWorking] = useState<"share" | "save">();
  /** Made beforehand: the share sheet wants a fresh tap. */
  const file = useRef<Promise<File> | undefined>(undefined);
  useEffect(() => () => URL.revokeObjectURL(address), [address]);

  // Needs the card to be mounted. A call during or after a successful capture gets the same
  // promise, so sharing after saving doesn't capture again.
  function makeFile(): Promise<File> {
    file.current ??= capture(card.current!).then((image) => new File([image], fileName(), { type: image.type }));
    // This handler clears the failed promise, but the caller still receives the rejection, because
    // the original promise is returned and not the one made by catch.
    file.current.catch(() => {
      file.current = undefined; // the next tap tries again
    });
    return file.current;
  }

  // Runs one action at a time: while either works, further taps are dropped. `pass` answers
  // whether the file was handed on; false keeps the sheet open for another try.
  async function passOn(action: "share" | "save", pass: (file: File) => Promise<boolean>): Promise<void> {
    if (working) return;
    setWorking(action);
    try {
      if (await pass(await makeFile())) sheet.close(true);
    } catch (error) {
      logError("share", action === "save" ? "saveToAlbum" : "shareImage", error);
      showToast(appText("shareFailed"), { type: "error" });
    }
    // Reached after a failure too, since the error is caught above; otherwise the buttons would
    // stay blocked.
    setWorking(undefined);
  }

  function shareImage(): Promise<void> {
    services.eventTracker.reportEvent("chat_share_photo_share_click");
    return passOn("share", async (file) => {
      // Both "saved" and a completed share close the sheet; "dismissed" doesn't.
      const outcome = await shareFile(file);
      if (outcome === "saved") showToast(appText("savedToDevice"), { type: "success" });
      return outcome !== "dismissed";
    });
  }

  function saveToAlbum(): Promise<void> {
    services.eventTracker.reportEvent("chat_share_photo_save_click");
    return passOn("save", async (file) => {
      saveFile(file);
      showToast(appText("savedToAlbum"), { type: "success" });
      return true;
    });
  }

  return (
    <>
      <div className={styles.view}>
        <LightThemeScope>
          <div ref={card} className={styles.card}>
            <ConversationShareCard picture={address} onShown={() => void makeFile().catch(() => {})} />
          </div>
        </LightThemeScope>
      </div>
      <SharePanel
        first={{ icon: "v3/line/share", label: text("share"), onTap: shareImage, busy: working === "share" }}
        second={{ icon: "v3/line/download", label: text("saveToAlbum"), onTap: saveToAlbum, busy: working === "save" }}
      >
        <div className={styles.heading}>
          <h2 className={styles.title}>{text("readyToShare")}</h2>
          <Tappable className={styles.close} ariaLabel={text("commonClose")} onTap={() => sheet.back()}>
            <Icon name="v3/line/close" size={20} />
          </Tappable>
        </div>
      </SharePanel>
    </>
  );
}

/**
 * The time is in UTC, cut to seconds, with each non-digit replaced: 2024-01-02T03:04:05.000Z gives
 * tessor_2024_01_02_03_04_05.png.
 */
function fileName(): string {
  return `tessor_${new Date().toISOString().slice(0, 19).replace(/\D/g, "_")}.png`;
}
