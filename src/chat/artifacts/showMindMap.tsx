/*
 * Opens a sheet whose web page draws the markdown. The text isn't part of the address: the page
 * gets it by calling `getFilePreviewerMessage`.
 */
import { useEffect, useState } from "react";
import { artifactsBaseUrl } from "../../foundation/requests/hosts";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { WebFrame } from "../../ui/web/WebFrame";
import { mindMapTitle } from "./mindMapTitle";
import { ViewerFrame } from "./ViewerFrame";

/** Has the service's page draw a mind map above the chat. */
export function showMindMap(markdown: string): Promise<unknown> {
  const title = mindMapTitle(markdown);
  return showAppSheet(<MindMapSheet title={title} markdown={markdown} />, { title, heightFactor: 0.95 });
}

function MindMapSheet({ title, markdown }: { title: string; markdown: string }) {
  // The function form makes one frame for the sheet's whole life, not one for each render. The
  // effect below disposes of it when the sheet goes.
  const [frame] = useState(() => new WebFrame());
  useEffect(() => () => frame.dispose(), [frame]);
  const methods = { getFilePreviewerMessage: () => ({ type: "mindmap", content: markdown }) };
  return (
    <ViewerFrame frame={frame} url={`${artifactsBaseUrl()}/artifact/file-previewer`} title={title} methods={methods} />
  );
}
