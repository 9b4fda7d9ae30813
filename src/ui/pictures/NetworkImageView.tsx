import { type CSSProperties, type ReactNode, useEffect, useLayoutEffect, useReducer, useRef, useState } from "react";
import { services } from "../../foundation/services";
import { ImagePlaceholder } from "./ImagePlaceholder";
import styles from "./NetworkImageView.module.css";
import {
  findOtherSize,
  findReadyPicture,
  type PictureRequest,
  preparePicture,
  type ReadyPicture,
} from "./readyPictures";

export interface NetworkImageViewProps {
  url: string;
  /** What it shows, for a screen reader. Nothing for a picture that only adorns. */
  alt?: string;
  /** The box in px. Without a width it is as wide as there is room, without a height as high as the picture. */
  width?: number;
  height?: number;
  /** Both sides of the box come from the layout around it: for tiles, and for pictures behind a text. */
  stretched?: boolean;
  fit?: "contain" | "cover" | "fill";
  /** Where the picture sits in its box, as in CSS. */
  alignment?: string;
  /** Gives the picture's shape this colour, as for icons. */
  color?: string;
  /** Names the file in the cache. Addresses that differ only in their query can share one. */
  cacheKey?: string;
  /** The size at which the picture is kept, when it isn't that of the box. */
  cacheWidth?: number;
  cacheHeight?: number;
  placeholder?: ReactNode;
  errorView?: ReactNode;
  fadeOutDuration?: number;
  fadeInDuration?: number;
  className?: string;
}

const inPixels = (length: number | undefined) =>
  length === undefined ? undefined : Math.floor(length * devicePixelRatio);

/** A picture from the web: kept on the device, decoded at the size at which it is shown, and faded in. */
export function NetworkImageView(props: NetworkImageViewProps) {
  return <Picture key={props.cacheKey ?? props.url} {...props} />; // another picture starts anew
}

/** The colour lies over the picture, which lends it its shape. */
function colored({ address }: ReadyPicture, color: string): CSSProperties {
  return {
    objectPosition: "-10000px", // the picture's own colours are out of sight
    background: `var(--systemColor, ${color})`,
    mask: `url(${address}) center / contain no-repeat`,
  };
}

type State = "loading" | "failed" | { readonly picture: ReadyPicture; readonly fades: boolean };

function Picture({
  url,
  alt,
  width,
  height,
  stretched = false,
  fit = "contain",
  alignment,
  color,
  cacheKey = url,
  cacheWidth = width,
  cacheHeight = height,
  placeholder = <ImagePlaceholder />,
  errorView = <ImagePlaceholder error />,
  fadeOutDuration = 1000,
  fadeInDuration = 500,
  className = "",
}: NetworkImageViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const [state, setState] = useState<State>("loading");
  const [covered, setCovered] = useState(true);
  const [attempt, tryAgain] = useReducer((count: number) => count + 1, 0);

  // What couldn't be had without a network comes when that is back.
  useEffect(() => {
    if (state !== "failed") return;
    const { connectionManager } = services;
    connectionManager.startConnectionWatch();
    return connectionManager.status.subscribe((status) => status === "connected" && tryAgain());
  }, [state]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt loads the picture again
  useLayoutEffect(() => {
    const fills = fit === "cover";
    const needsBothSides = fills || stretched;
    // The box is measured only where it decides: that makes the browser lay out the page at once.
    const needsWidth = cacheWidth === undefined && (needsBothSides || cacheHeight === undefined);
    const needsHeight = cacheHeight === undefined && needsBothSides;
    const size = {
      width: inPixels(needsWidth ? box.current!.clientWidth || 100 : cacheWidth),
      height: inPixels(needsHeight ? box.current!.clientHeight || undefined : cacheHeight),
    };
    const request: PictureRequest = { url, cacheKey, box: size, fills };
    const ready = findReadyPicture(request);
    const known = ready ?? findOtherSize(request);
    if (known) setState({ picture: known, fades: false });
    if (ready) return;
    let wanted = true;
    preparePicture(request).then(
      (picture) => wanted && setState({ picture, fades: !known }),
      () => wanted && !known && setState("failed"),
    );
    return () => {
      wanted = false;
    };
  }, [url, cacheKey, cacheWidth, cacheHeight, stretched, fit, attempt]);

  const shown = typeof state === "object" ? state : undefined;
  const times = { "--fadeOut": `${fadeOutDuration}ms`, "--fadeIn": `${fadeInDuration}ms` } as CSSProperties;
  return (
    <div
      ref={box}
      className={`${styles.box} ${stretched ? styles.stretched : ""} ${className}`}
      style={{ width, height, ...times }}
      aria-busy={state === "loading" || undefined}
      {...(alt && { role: "img", "aria-label": alt })}
    >
      {(state === "loading" || (shown?.fades && covered)) && (
        <div className={styles.placeholder} data-leaving={shown && ""} onTransitionEnd={() => setCovered(false)}>
          {placeholder}
        </div>
      )}
      {shown && (
        <img
          className={`${styles.picture} ${shown.fades ? styles.fading : ""}`}
          style={{ objectFit: fit, objectPosition: alignment, ...(color && colored(shown.picture, color)) }}
          src={shown.picture.address}
          width={shown.picture.width}
          height={shown.picture.height}
          alt=""
        />
      )}
      {state === "failed" && errorView}
    </div>
  );
}
