/*
 * Turns a failed run into words with generationFailureText and shows them with a way to retry. The
 * ResultBox around them takes the aspect ratio, so the card keeps the shape of the result that
 * didn't come.
 */
import { type FailedGeneration, generationFailureText } from "../engine/generationStatus";
import { FailureNote } from "./FailureNote";
import { ResultBox } from "./ResultBox";

interface GenerationFailureCardProps {
  failure: FailedGeneration;
  aspectRatio?: number | undefined;
  onRetry: () => void;
}

/** Says in the place of the result why there is none. */
export function GenerationFailureCard({ failure, aspectRatio, onRetry }: GenerationFailureCardProps) {
  return (
    <ResultBox aspectRatio={aspectRatio} hasWords>
      <FailureNote text={generationFailureText(failure)} onRetry={onRetry} />
    </ResultBox>
  );
}
