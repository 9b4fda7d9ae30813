import { artifactsBaseUrl } from "../../foundation/requests/hosts";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { TsWebView } from "../../ui/web/TsWebView";
import { mindMapTitle } from "./mindMapTitle";

/** Has the service's page draw a mind map above the chat. */
export function showMindMap(markdown: string): Promise<unknown> {
  const title = mindMapTitle(markdown);
  const methods = { getFilePreviewerMessage: () => ({ type: "mindmap", content: markdown }) };
  const address = `${artifactsBaseUrl()}/artifact/file-previewer`;
  return showAppSheet(<TsWebView url={address} title={title} methods={methods} />, { title, heightFactor: 0.95 });
}
