/*
 * Serves the pages that show artifacts and the scripts those pages run. Each page goes through one
 * shared function that sets the content policy and writes a document with a small loader, which
 * fetches the bundled script by its name. The pages for the app carry empty places, to be filled
 * by a script that asks the app for the content. The share route instead looks up a published
 * snapshot, reads its file and embeds the text in the page.
 */
import type { Call, Calls } from "../Call";
import { Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import { publishedSnapshot, type Snapshot } from "./artifacts";
import { browserScript } from "./browserScript";

const style = new Html(`
  :root { color-scheme: light dark; font: 14px/1.5 system-ui, sans-serif; }
  body { margin: 0; height: 100dvh; display: grid; color: light-dark(#1d2129, #dfe1e2); background: light-dark(#fff, #222425); }
  #stage { position: relative; min-height: 0; }
  #stage iframe { position: absolute; inset: 0; width: 100%; height: 100%; border: 0; }
  #stage:empty::after {
    content: ""; position: absolute; inset: 0; width: 30px; height: 30px; margin: auto; border-radius: 50%;
    border: 3px solid #765ad0; border-block-start-color: transparent; animation: turn 1s linear infinite;
  }
  @keyframes turn { to { rotate: 1turn; } }
  #code { margin: 0; padding: 16px; overflow: auto; font: 13px/1.5 ui-monospace, monospace; white-space: pre-wrap; overflow-wrap: anywhere; }
  button {
    position: absolute; inset-block-end: 24px; inset-inline: 0; margin: auto; width: max-content; min-height: 44px;
    padding: 0 24px; border: 0; border-radius: 22px; font: inherit; font-weight: 600; color: #fff;
    background: light-dark(#191e24, #4d5156);
  }
  [hidden] { display: none; }
`);

/** What runs in the page's frames can't lead them to other pages. */
const policy = "frame-src 'none'; object-src 'none'";

function viewer({ response }: Call, title: string, content: Html, script: "artifact" | "filePreview"): string {
  // A frame filled through srcdoc fetches no address, so the stage's own frame still appears under
  // this policy.
  response.setHeader("content-security-policy", policy);
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <title>${title}</title>
    <style>${style}</style>
  </head>
  <body>
    ${content}
    ${scriptTag(script)}
  </body>
</html>
`.source;
}

/** Fetched as a text it comes as it is. The host looks through what scripts load, which takes it longer. */
const scriptTag = (name: string) =>
  new Html(`<script>
      fetch("/artifact/${name}.js").then(async (answer) => {
        const script = document.createElement("script");
        script.textContent = await answer.text();
        document.body.append(script);
      });
    </script>`);

/**
 * The viewer script looks up both ids and relies on finding them. The stage must hold nothing, not
 * even a space, because the turning ring is drawn while it is empty and goes once a frame is
 * appended.
 */
const places = html`<div id="stage"></div><pre id="code" dir="ltr" hidden></pre>`;

/**
 * Makes a handler that writes the response itself instead of returning a page. Browsers may keep
 * the script for 3600 seconds, so a page can run one that is up to an hour old.
 */
const sendScript =
  (name: Parameters<typeof browserScript>[0]): Calls[string] =>
  async ({ response }) => {
    response.writeHead(200, { "content-type": "text/javascript; charset=utf-8", "cache-control": "max-age=3600" });
    response.end(await browserScript(name));
  };

/** The pages that show artifacts. They know none by themselves, but ask the app for what to show. */
export const artifactPages: Calls = {
  "GET /artifact/mobile": (call) => viewer(call, "Artifact", places, "artifact"),

  "GET /artifact/file-previewer": (call) =>
    viewer(call, "Preview", html`<div id="stage"></div><button hidden>Save picture</button>`, "filePreview"),

  "GET /artifact/artifact.js": sendScript("artifact"),
  "GET /artifact/chart.js": sendScript("chart"),
  "GET /artifact/filePreview.js": sendScript("filePreview"),
  "GET /artifact/mindMap.js": sendScript("mindMap"),

  /** What somebody has published, for everybody. */
  "GET /share/artifact": async (call) => {
    // An unknown id and a version that isn't published both give undefined, so the answer doesn't
    // reveal which it was.
    const snapshot = publishedSnapshot(call.service, call.query.get("id") ?? "");
    if (!snapshot) {
      call.response.statusCode = 404;
      return pageLayout(
        "This artifact isn't here",
        html`<p>Its owner keeps it to themselves, or the link is wrong.</p>`,
      );
    }
    const document = (await contentOf(call, snapshot)).replaceAll("<", "\\u003c");
    const published = new Html(`<script type="application/json" id="artifact">${document}</script>`);
    return viewer(call, snapshot.artifact_name, html`${places}${published}`, "artifact");
  },
};

/** The app has uploaded it. */
async function contentOf({ service }: Call, { object_url }: Snapshot): Promise<string> {
  // Takes the part between "/files/" and the next slash: "/files/ab12/page.json" gives "ab12".
  const id = /\/files\/([^/]+)\//.exec(object_url)?.[1] ?? "";
  const file = await service.state.files.open(id);
  try {
    // The await matters: without it the finally block would close the file while it is still being
    // read.
    return await file.readFile("utf8");
  } finally {
    await file.close();
  }
}
