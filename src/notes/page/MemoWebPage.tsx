import { useTexts } from "../../l10n/useTexts";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import type { ParametersOf } from "../../ui/pages/routes";
import { TsWebView } from "../../ui/web/TsWebView";

/** The service's page of a note. It has its own buttons, also the one that closes it. */
export default function MemoWebPage({ uri }: ParametersOf<"/home/memo">) {
  const text = useTexts();
  return (
    <PageFrame background="var(--colorPair_FFFFFF_222425)">
      <TsWebView url={uri} title={text("memo")} />
    </PageFrame>
  );
}
