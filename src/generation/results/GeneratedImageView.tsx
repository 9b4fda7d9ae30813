import { useEffect, useReducer, useState } from "react";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { type Addressed, withAddress } from "../../ui/pictures/withAddress";
import { generatedFiles } from "../../ui/video/generatedFiles";
import { FailureNote } from "../create/FailureNote";
import styles from "./GeneratedImageView.module.css";

interface GeneratedImageViewProps {
  url: string;
  /** A small one, which stands in until the picture is there. */
  thumbnail?: string | undefined;
  fit?: "contain" | "cover";
}

/**
 * A picture that a run has made, in the box around it. It comes from the same files as what is saved and shared. Only
 * its "Retry" takes touches.
 */
export function GeneratedImageView(props: GeneratedImageViewProps) {
  return <Picture key={props.url} {...props} />;
}

function Picture({ url, thumbnail, fit = "contain" }: GeneratedImageViewProps) {
  const text = useTexts();
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);
  const [picture, setPicture] = useState<Addressed>();
  const [state, setState] = useState<"loading" | "failed" | "fading" | "shown">("loading");

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt loads the picture again
  useEffect(() => {
    let isWanted = true;
    setState("loading");
    setPicture(undefined);
    void services.imageGenerationTaskManager.resultFile(url).then((file) => {
      if (!isWanted) return;
      if (file) setPicture(withAddress(file));
      else setState("failed");
    });
    return () => {
      isWanted = false;
    };
  }, [url, attempt]);

  async function tellBroken() {
    await generatedFiles.removeFile(url); // perhaps only that copy is broken
    setState("failed");
  }

  const standIn = thumbnail ? (
    <NetworkImageView
      url={thumbnail}
      fit={fit}
      stretched
      placeholder={<GeneratingBackdrop />}
      errorView={<GeneratingBackdrop />}
    />
  ) : (
    <GeneratingBackdrop />
  );
  return (
    <div className={styles.view} aria-busy={state === "loading" || undefined}>
      {(state === "loading" || state === "fading") && standIn}
      {picture && state !== "failed" && (
        <img
          className={styles.picture}
          style={{ objectFit: fit }}
          src={picture.address}
          alt=""
          draggable={false}
          data-loaded={state !== "loading" || undefined}
          onLoad={() => setState("fading")}
          onError={tellBroken}
          onTransitionEnd={() => setState("shown")}
        />
      )}
      {state === "failed" && (
        <div className={styles.failure}>
          <FailureNote text={text("imageLoadingError")} onRetry={retry} />
        </div>
      )}
    </div>
  );
}
