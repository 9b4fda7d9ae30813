import { useEffect, useState } from "react";
import { files } from "../../platform/files";
import { withAddress } from "./withAddress";

/** Where the browser finds one of the app's own files. Undefined until that is known, null when there is none. */
export function useFileAddress(path: string): string | null | undefined {
  const [found, setFound] = useState<{ readonly address: string | null }>();
  useEffect(() => {
    let isWanted = true;
    const show = (file: File | undefined) => {
      if (isWanted) setFound(file ? withAddress(file) : { address: null });
    };
    files.read(path).then(show, () => show(undefined));
    return () => {
      isWanted = false;
    };
  }, [path]);
  return found?.address;
}
