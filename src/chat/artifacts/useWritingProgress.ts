import { useEffect, useState } from "react";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import type { ArtifactBlock } from "./ArtifactBlock";
import { writingProgress } from "./writingProgress";

/** When each answer's artifact was begun. A row leaves the list and comes back while it is written. */
const beginnings = new WeakMap<MessageItemViewModel, { readonly id: string; readonly at: number }>();

function timeSince({ row, id }: ArtifactBlock): number {
  const known = beginnings.get(row);
  const beginning = known?.id === id ? known : { id, at: Date.now() };
  beginnings.set(row, beginning);
  return Date.now() - beginning.at;
}

/** How far an artifact seems to be, from 0 to 1. Nobody knows how long it will be. */
export function useWritingProgress(block: ArtifactBlock, isGenerating: boolean): number | undefined {
  const [time, setTime] = useState(0);
  useEffect(() => {
    if (!isGenerating) return undefined;
    const look = () => setTime(timeSince(block));
    look();
    const timer = setInterval(look, 250);
    return () => clearInterval(timer);
  }, [block, isGenerating]);
  return isGenerating ? writingProgress(time) : undefined;
}
