import { useEffect, useRef, useState } from "react";
import { logError } from "../../foundation/log/logger";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../controls/AppPillButton";
import { Spinner } from "../controls/Spinner";
import { frameAddress } from "./frameAddress";
import { answerPageCalls } from "./H5PageBridge";
import { isTrustedHost } from "./isTrustedHost";
import styles from "./TsWebView.module.css";

interface TsWebViewProps {
  url: string;
  /** Names the page for a screen reader. */
  title: string;
}

/** Shows a web page of the service and answers its calls. */
export function TsWebView({ url, title }: TsWebViewProps) {
  const text = useTexts();
  const [state, setState] = useState<"loading" | "finished" | "failed">("loading");
  const [address, setAddress] = useState<string>();
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    if (state !== "loading" || address) return;
    let wanted = true;
    frameAddress(url).then(
      (found) => wanted && setAddress(found),
      (error) => {
        if (!wanted) return;
        logError("TsWebView", "The page could not be opened.", error);
        setState("failed");
      },
    );
    return () => {
      wanted = false;
    };
  }, [url, state, address]);

  useEffect(() => {
    if (address && isTrustedHost(new URL(url).hostname))
      return answerPageCalls(frame.current!, new URL(address).origin);
  }, [url, address]);

  return (
    <div className={styles.view}>
      {address && (
        <iframe
          ref={frame}
          className={styles.frame}
          src={address}
          title={title}
          // All but leading the app itself away
          sandbox="allow-downloads allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-same-origin allow-scripts"
          onLoad={() => setState("finished")}
        />
      )}
      {state === "loading" && (
        <div className={styles.cover}>
          <Spinner />
        </div>
      )}
      {state === "failed" && (
        <div className={styles.cover}>
          <p>{text("loadFailed")}</p>
          <AppPillButton label={text("retry")} type="secondary" onTap={() => setState("loading")} />
        </div>
      )}
    </div>
  );
}
