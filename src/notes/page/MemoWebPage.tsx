import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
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
  /** What has no such buttons: a page that isn't there yet or can't be had, and another site that the note leads to. */
  const title = useNotifier(frame, ({ page, failure }) => {
    if (page && !isNotePage(page.address)) return siteNameOf(page.address);
    return page && !failure ? undefined : text("memo");
  });
  useBackHandler(() => {
    const leadsBack = frame.canGoBack;
    frame.back();
    return leadsBack;
  });
  return (
    <AppPageFrame top={title !== undefined && <TopBar title={title} />} background="var(--colorPair_FFFFFF_222425)">
      <TsWebView frame={frame} url={uri} title={text("memo")} />
    </AppPageFrame>
  );
}
