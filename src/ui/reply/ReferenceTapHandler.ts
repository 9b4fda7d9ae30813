import { createContext } from "react";

interface ReferenceTapHandler {
  /** A source's badge was tapped. The number is the one that it shows. */
  onTapReference(number: string): void;
}

/** What a page provides above its replies to open their sources. Without it the badges do nothing. */
export const ReferenceTapHandler = createContext<ReferenceTapHandler | undefined>(undefined);
