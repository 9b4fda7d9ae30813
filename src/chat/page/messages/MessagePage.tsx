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
    <div style={{ minBlockSize: covered === undefined ? undefined : `calc(100cqb - ${covered}px)` }}>
      {ids.map((id) => (
        <MessageRow key={id} id={id} />
      ))}
    </div>
  );
});
