import { useTexts } from "../../l10n/useTexts";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { ResultBox } from "./ResultBox";

/** Stands in the place of a result that is still being looked for. Without it people would begin the run once more. */
export function AwaitedResult() {
  const text = useTexts();
  return (
    <ResultBox>
      <GeneratingBackdrop />
      <span role="status" aria-label={text("commonLoading")} />
    </ResultBox>
  );
}
