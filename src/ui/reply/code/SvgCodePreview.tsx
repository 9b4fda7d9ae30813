import { useLayoutEffect, useState } from "react";
import { countSvgParts } from "./countSvgParts";
import styles from "./SvgCodePreview.module.css";

/** More would take the browser seconds. No picture that was made to be seen has as many. */
const mostParts = 20_000;

export function isInlineSvg(code: string): boolean {
  const trimmed = code.trim();
  return trimmed.startsWith("<svg ") && trimmed.endsWith("</svg>") && countSvgParts(trimmed) <= mostParts;
}

interface SvgCodePreviewProps {
  svg: string;
  /** The code is no picture after all. */
  onError?: () => void;
}

/** SVG source as a picture. An image runs no scripts and loads nothing. */
export function SvgCodePreview({ svg, onError }: SvgCodePreviewProps) {
  const [address, setAddress] = useState<string>();
  useLayoutEffect(() => {
    // Inside a page SVG needs no namespace, as a file it does.
    const file = svg.trim().replace(/^<svg (?![^>]*\bxmlns=)/, '<svg xmlns="http://www.w3.org/2000/svg" ');
    const blob = URL.createObjectURL(new Blob([file], { type: "image/svg+xml" }));
    setAddress(blob);
    return () => URL.revokeObjectURL(blob);
  }, [svg]);
  return <img className={styles.preview} src={address} alt="" onError={onError} />;
}
