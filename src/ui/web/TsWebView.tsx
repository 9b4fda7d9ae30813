import { useEffect, useRef, useState } from "react";
import { logError, logWarning } from "../../foundation/log/logger";
import { FailureView } from "../controls/FailureView";
import { Spinner } from "../controls/Spinner";
import { frameAddress } from "./frameAddress";
import { listenToPage, type PageState } from "./H5PageBridge";
import { isTrustedHost } from "./isTrustedHost";
import styles from "./TsWebView.module.css";

const longestLoad = 30_000;

interface TsWebViewProps {
  url: string;
  /** Names the page for a screen reader. */
  title: string;
}

/** Shows a web page of the service and answers its calls. */
export function TsWebView(page: TsWebViewProps) {
  const [state, setState] = useState<PageState>("loading");

  useEffect(() => {
    if (state === "failed") logWarning("TsWebView", "The page didn't come.");
    if (state !== "loading") return;
    const timer = setTimeout(() => setState("failed"), longestLoad);
    return () => clearTimeout(timer);
  }, [state]);

  return (
    <div className={styles.view}>
      {state === "failed" ? (
        <FailureView onRetry={() => setState("loading")} />
      ) : (
        <WebFrame {...page} onState={setState} />
      )}
      {state === "loading" && (
        <div className={styles.cover}>
          <Spinner />
        </div>
      )}
    </div>
  );
}

/** One attempt to show a page. */
function WebFrame({ url, title, onState }: TsWebViewProps & { onState: (state: PageState) => void }) {
  const [address, setAddress] = useState<string>();
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    let wanted = true;
    frameAddress(url).then(
      (found) => wanted && setAddress(found),
      (error) => {
        if (!wanted) return;
        logError("TsWebView", "The page could not be opened.", error);
        onState("failed");
      },
    );
    return () => {
      wanted = false;
    };
  }, [url, onState]);

  useEffect(() => {
    if (!address) return;
    return listenToPage(frame.current!, new URL(address).origin, {
      onState,
      isTrusted: isTrustedHost(new URL(url).hostname),
    });
  }, [url, address, onState]);

  return (
    address && (
      <iframe
        ref={frame}
        className={styles.frame}
        src={address}
        title={title}
        // All but leading the app itself away
        sandbox="allow-downloads allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-same-origin allow-scripts"
      />
    )
  );
}
