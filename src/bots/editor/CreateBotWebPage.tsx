/*
 * Shows the service's web page for making a bot in a web view that fills an app page, with a close
 * button on top that goes back. The address is put together at each render from the start record,
 * the host in use and the device's locale.
 */
import { clientLocale } from "../../foundation/device/clientLocale";
import { usesProductionHosts, webBaseUrl } from "../../foundation/requests/hosts";
import { startRecord } from "../../foundation/startRecord";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { usePage } from "../../ui/pages/usePage";
import { TsWebView } from "../../ui/web/TsWebView";
import styles from "./CreateBotWebPage.module.css";

function pageAddress(): string {
  const { createBotAddress = webBaseUrl(), developmentShareToken } = startRecord();
  // The path starts with a slash, so it replaces any path that `createBotAddress` has; only the
  // origin is taken from there.
  const address = new URL("/bot/create", createBotAddress);
  address.searchParams.set("locale", clientLocale());
  // The token goes into the address only while the app isn't using the production hosts.
  if (developmentShareToken && !usesProductionHosts()) {
    address.searchParams.set("_vercel_share", developmentShareToken);
  }
  return address.href;
}

/** The service's own web page for making a bot. `createBotFromPage` then opens the form with that bot. */
export default function CreateBotWebPage() {
  const text = useTexts();
  const page = usePage();
  return (
    <AppPageFrame background="#f5f5f5">
      <TsWebView url={pageAddress()} title={text("createBot")} />
      <SizedAssetIcon
        className={styles.close}
        name="v3/line/close"
        ariaLabel={text("commonClose")}
        iconSize={22}
        boxSize={44}
        onTap={() => page.back()}
      />
    </AppPageFrame>
  );
}
