/*
 * Shows the picture of an image response, with its message above it. `readResult` narrows the
 * row's content by type; other types yield empty strings, and the component then renders nothing.
 */
import { use } from "react";
import { MessageType } from "../../../../foundation/enumerations";
import { useNotifier } from "../../../../foundation/useNotifier";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import type { MessageContentProps } from "../messageContents";
import { PictureTile } from "../steps/PictureTile";
import styles from "./ImageResultContent.module.css";
import { MakeItMoreChatContext } from "./MakeItMoreChatContext";

/** A picture that a request made. Without one there is nothing to see. */
export function ImageResultContent({ row }: MessageContentProps) {
  const isGrowing = use(MakeItMoreChatContext);
  const { imageUrl, message } = useNotifier(row, readResult);
  // The address alone decides: a message without a picture isn't shown either.
  if (!imageUrl) return null;
  return (
    <div className={styles.result}>
      {!isGrowing && message && <p dir="auto">{message}</p>}
      <PictureTile url={imageUrl} thumbnail={undefined} />
    </div>
  );
}

/**
 * The type check is what gives access to `imageUrl` and `message`.
 */
function readResult({ content }: MessageItemViewModel) {
  return content.type === MessageType.qaImageResp
    ? { imageUrl: content.imageUrl, message: content.message }
    : { imageUrl: "", message: "" };
}
