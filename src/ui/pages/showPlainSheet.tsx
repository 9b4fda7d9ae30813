import type { ReactNode } from "react";
import { pages } from "./pages";
import { Sheet, type SheetLook } from "./Sheet";

/** Opens a sheet that has nothing but its content, which closes it with `usePage().close(result)`. */
export function showPlainSheet<Result>(content: ReactNode, look: SheetLook = {}): Promise<Result | undefined> {
  const sheet = (
    <Sheet barrier="faint" radius={12} {...look}>
      {content}
    </Sheet>
  );
  return pages.openSheet(() => sheet) as Promise<Result | undefined>;
}
