import { type ReactNode, useEffect, useState } from "react";
import { files } from "../../platform/files";
import { ImagePlaceholder } from "./ImagePlaceholder";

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
export function LocalImageView({
  path,
  alt = "",
  className,
  errorView = <ImagePlaceholder error />,
}: LocalImageViewProps) {
  const [address, setAddress] = useState<string>();
  const [isBroken, setIsBroken] = useState(false);

  useEffect(() => {
    const ended = new AbortController();
    const show = (file: File | undefined) => {
      if (ended.signal.aborted) return;
      if (!file) return setIsBroken(true);
      const made = URL.createObjectURL(file);
      ended.signal.addEventListener("abort", () => URL.revokeObjectURL(made));
      setAddress(made);
    };
    files.read(path).then(show, () => show(undefined));
    return () => ended.abort();
  }, [path]);

  if (isBroken) return errorView;
  // A large photo is decoded at the size at which it is shown, and beside the main thread.
  return <img className={className} src={address} alt={alt} decoding="async" onError={() => setIsBroken(true)} />;
}
