import { useEffect, useState } from "react";
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import { PageFrame } from "../controls/page/PageFrame";
import { TopBar } from "../controls/page/TopBar";
import { usePage } from "../pages/usePage";
import { TsWebView } from "./TsWebView";
import { type WebPageArgs, webPageAddress } from "./webPageAddress";

interface TsWebViewPageProps extends WebPageArgs {
  path?: string;
}

/** A web page of the service, within the app. Its address can ask to be opened outside instead. */
export default function TsWebViewPage({ path, ...given }: TsWebViewPageProps) {
  const page = usePage();
  const [args] = useState<WebPageArgs>(given);
  const [address] = useState(() => webPageAddress(path, args));
  const opensOutside = new URL(address).searchParams.get("client_external") === "true";
  useEffect(() => {
    page.keep(args);
    if (opensOutside && openUrlExternally(address)) page.close();
  }, [page, args, address, opensOutside]);
  return (
    <PageFrame top={<TopBar title={args.title} />} background="var(--colorPair_FFFFFF_1B1C1D)">
      {!opensOutside && <TsWebView url={address} title={args.title ?? new URL(address).hostname} />}
    </PageFrame>
  );
}
