import { type ReactNode, useState } from "react";
import { ImagePlaceholder } from "./ImagePlaceholder";
import { useFileAddress } from "./useFileAddress";

interface LocalImageViewProps {
  /** One for `files.read`. */
  path: string;
  /** What it shows, for a screen reader. Nothing for a picture that only adorns. */
  alt?: string;
  className?: string | undefined;
  /** For a kind of picture that this browser can't show. */
  errorView?: ReactNode;
}

/** A picture among the app's own files. */
export function LocalImageView(props: LocalImageViewProps) {
  return <Picture key={props.path} {...props} />; // another picture starts anew
}

function Picture({ path, alt = "", className, errorView = <ImagePlaceholder error /> }: LocalImageViewProps) {
  const address = useFileAddress(path);
  const [isBroken, setIsBroken] = useState(false);
  if (isBroken || address === null) return errorView;
  // A large photo is decoded at the size at which it is shown, and beside the main thread.
  return <img className={className} src={address} alt={alt} decoding="async" onError={() => setIsBroken(true)} />;
}
