import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import type { PageProps } from "../../ui/pages/routes";
import { useBackHandler } from "../../ui/pages/usePage";
import { siteNameOf } from "../../ui/pictures/siteNameOf";
import { TsWebView } from "../../ui/web/TsWebView";
import { WebFrame } from "../../ui/web/WebFrame";
import { isNotePage } from "../noteAddresses";

export const model = () => new WebFrame();

/** The service's page of a note. It has buttons of its own, also the one that closes it. */
export default function MemoWebPage({ uri, model: frame }: PageProps<"/home/memo", WebFrame>) {
  const text = useTexts();
  /** What has no such buttons: another site that the note leads to, or a failure. */
  const elsewhere = useNotifier(frame, ({ page, failure }) =>
    page && (failure || !isNotePage(page.address)) ? siteNameOf(page.address) : undefined,
  );
  useBackHandler(() => {
    const leadsBack = frame.canGoBack;
    frame.back();
    return leadsBack;
  });
  return (
    <PageFrame
      top={elsewhere !== undefined && <TopBar title={elsewhere} />}
      background="var(--colorPair_FFFFFF_222425)"
    >
      <TsWebView frame={frame} url={uri} title={text("memo")} />
    </PageFrame>
  );
}
