import { memo } from "react";
import { MessageRow } from "./MessageRow";

interface MessagePageProps {
  /** A question and its answers. */
  ids: readonly string[];
  /** The newest page fills the view except for this height at its end, so that the question can stand at the top. */
  covered: number | undefined;
}

export const MessagePage = memo(function MessagePage({ ids, covered }: MessagePageProps) {
  return (
    // One pixel more, or a fraction of the page before would stay in view and keep its place in it when it grows.
    <div style={{ minBlockSize: covered === undefined ? undefined : `calc(100cqb - ${covered}px + 1px)` }}>
      {ids.map((id) => (
        <MessageRow key={id} id={id} />
      ))}
    </div>
  );
});
