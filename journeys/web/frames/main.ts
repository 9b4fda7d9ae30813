import "../../start/device/main";
import { takeSound } from "../../../src/platform/sound";
import { clearWebData } from "../../../src/ui/web/clearWebData";
import { keptFrames } from "../../../src/ui/web/keptFrames";
import { WebFrame } from "../../../src/ui/web/WebFrame";

/** Does something with a frame and waits until it has loaded what it then shows. */
async function settle(frame: WebFrame, act: (frame: WebFrame) => void): Promise<void> {
  act(frame);
  await new Promise<void>((resolve) => {
    const check = () => frame.page && frame.progress === "loaded" && resolve();
    frame.subscribe(check);
    check();
  });
}

const web = { clearWebData, keptFrames, settle, takeSound, WebFrame };

declare global {
  /** What shows web pages, without the app's own pages around it. */
  var appWeb: typeof web;
}

globalThis.appWeb = web;
