/*
 * Draws an empty gap if the bot takes neither images nor files, a plus while closed or during a
 * reply, and otherwise a button for each way that the bot allows. Those buttons share attach,
 * which reports the tap, checks for room, waits for the pick and hands the paths to the input's
 * attachments. The parent holds whether they are open and hears of a tap on the plus through
 * onOpen.
 */
import { extensionOf } from "../../../data/records/fileType";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { botAllowsFiles, botAllowsImages } from "../../input/botAllows";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./InputAttachButtons.module.css";

interface InputAttachButtonsProps {
  host: ChatInputHost;
  /** Shows what can be attached, in place of the plus. */
  isOpen: boolean;
  onOpen: () => void;
}

/** The ways to add photos and files, as far as the bot takes them. */
export function InputAttachButtons({ host, isOpen, onOpen }: InputAttachButtonsProps) {
  const text = useTexts();
  const { attachments } = host.input;
  const takes = useNotifier(host, ({ bot }) => ({ images: botAllowsImages(bot), files: botAllowsFiles(bot) }));
  const isGenerating = useNotifier(host, ({ isGenerating }) => isGenerating);
  const isFull = useNotifier(attachments, ({ isFull }) => isFull);

  if (!takes.images && !takes.files) return <div className={styles.gap} />;
  // A reply folds the buttons into a plus that takes no tap, even if isOpen is still true; they
  // are back when it ends.
  if (!isOpen || isGenerating) {
    return (
      <SizedAssetIcon
        className={styles.plus}
        name="v5/line/plus_with_circle"
        ariaLabel={text("addAttachment")}
        iconSize={24}
        onTap={isGenerating ? undefined : onOpen}
      />
    );
  }

  /** The picker opens in the tap itself, or the browser refuses it. */
  const attach = (event: string, pick: () => Promise<readonly string[]>) => async () => {
    host.trackChatEvent(event);
    // Without room it ends before any picker opens, though the tap has been reported.
    if (!attachments.hasRoom()) return;
    host.input.unfocusInput();
    const paths = await pick();
    // Nothing was picked, so no attaching is reported and the keyboard isn't asked for again.
    if (paths.length === 0) return;
    const [first = ""] = paths;
    // One event for the whole pick, with the type of its first file: a.pdf and b.txt together
    // count as one pdf.
    if (event === "chat_plus_file_click") host.trackChatEvent("chat_attach_file", { file_type: extensionOf(first) });
    if (event === "chat_plus_photo_click") host.trackChatEvent("chat_attach_image", { source: "photo" });
    attachments.add(...paths);
    host.input.tryShowKeyboard();
  };
  const { fileManager } = services;
  const takePhoto = async () => {
    // No photo becomes an empty list, which attach treats like a cancelled pick.
    const photo = await fileManager.takePictureWithDeviceCamera();
    return photo ? [photo] : [];
  };
  const button = (name: "camera" | "image" | "file", label: string, onTap: () => unknown) => (
    <SizedAssetIcon name={`v5/line/input_${name}`} ariaLabel={label} iconSize={24} onTap={onTap} />
  );
  // Being full changes only the look here; the buttons keep their taps, and hasRoom decides in
  // attach.
  return (
    <div className={`${styles.buttons} ${isFull ? styles.full : ""}`}>
      {takes.images && button("camera", text("takePhoto"), attach("chat_plus_camera_click", takePhoto))}
      {takes.images &&
        button(
          "image",
          text("choosePhotos"),
          attach("chat_plus_photo_click", () => fileManager.pickPhoto({ multiple: true })),
        )}
      {takes.files &&
        button(
          "file",
          text("chooseFiles"),
          attach("chat_plus_file_click", () => fileManager.pickFile({ multiple: true })),
        )}
    </div>
  );
}
