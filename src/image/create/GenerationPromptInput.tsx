import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { PromptBox } from "../../generation/create/PromptBox";
import { ReferenceImageChip } from "../../generation/photos/ReferenceImageChip";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { closeKeyboard } from "../../ui/viewport";

interface GenerationPromptInputProps {
  text: string;
  onChange: (text: string) => void;
  hint: string;
  onSend: () => void;
  sendEnabled: boolean;
  /** Lets the user give a picture along. Without it none is shown either. */
  onPickImage?: (() => unknown) | undefined;
  referenceImage?: FileAttachmentEntity | undefined;
  onRemoveImage?: () => void;
}

/** The words that describe a picture or video, perhaps a picture with them, and the button that begins. */
export function GenerationPromptInput({
  onSend,
  sendEnabled,
  onPickImage,
  referenceImage,
  onRemoveImage = () => {},
  ...prompt
}: GenerationPromptInputProps) {
  const text = useTexts();
  const picture = onPickImage && referenceImage;
  const send = () => {
    closeKeyboard(); // makes room for the result
    onSend();
  };
  return (
    <PromptBox
      {...prompt}
      above={picture && <ReferenceImageChip picture={picture} onRemove={onRemoveImage} />}
      leading={
        onPickImage &&
        !picture && (
          <SizedAssetIcon
            name="v5/line/input_image"
            ariaLabel={text("uploadReferenceImage")}
            iconSize={24}
            boxSize={40}
            onTap={onPickImage}
          />
        )
      }
      trailing={
        <SizedAssetIcon
          name="v5/fill/chat_send"
          ariaLabel={text("generateButton")}
          iconSize={32}
          boxSize={40}
          onTap={sendEnabled ? send : undefined}
        />
      }
    />
  );
}
