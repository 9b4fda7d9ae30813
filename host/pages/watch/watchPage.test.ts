import { Readable } from "node:stream";
import { text } from "node:stream/consumers";
import { expect, test } from "vitest";
import type { Settings } from "../../settings";
import type { Found } from "../Visits";
import { watchPage } from "./watchPage";

const response = {
  videoDetails: { title: 'A "b" </script><b>', lengthSeconds: "61", shortDescription: "};var x = {" },
  captions: {
    playerCaptionsTracklistRenderer: {
      captionTracks: [
        { baseUrl: "https://www.youtube.com/api/timedtext?v=1", languageCode: "en", kind: "asr" },
        { baseUrl: "https://www.youtube.com/api/timedtext?v=2", languageCode: "de" },
      ],
    },
  },
};
const json = JSON.stringify(response).replaceAll("<", "\\u003c");
const escaped = json.replace(/[^\w ]/g, (sign) => `\\x${sign.charCodeAt(0).toString(16).padStart(2, "0")}`);

async function watch(html: string) {
  const answer = Object.assign(Readable.from(Buffer.from(html)), { headers: {} });
  const found = { url: new URL("https://m.youtube.com/watch?v=dQ-w9_WgXcQ"), answer } as unknown as Found;
  const { answer: shown, player } = await watchPage(found, { localSites: {} } as unknown as Settings, () => {});
  const page = await text(shown);
  return { page, player, data: JSON.parse(/application\/json"[^>]*>(.*?)<\/script>/s.exec(page)![1]!) };
}

test.each([
  ["an object", `<script>var ytInitialPlayerResponse = ${json};var more = {};</script>`],
  ["a text", `<script>var ytInitialPlayerResponse = '${escaped}';</script>`],
])("a video's page has the site's real player, and what the site says of the video as %s", async (_kind, html) => {
  const { page, player, data } = await watch(html);
  expect(player).toBe("https://www.youtube.com");
  expect(page).toContain('<iframe src="https://www.youtube.com/embed/dQ-w9_WgXcQ?');
  expect(page).not.toContain("</script><b>");
  expect(data).toMatchObject({
    videoId: "dQ-w9_WgXcQ",
    title: response.videoDetails.title,
    lengthSeconds: 61,
    captions: { address: "https://www.youtube.com/api/timedtext?v=2", language: "de" },
  });
});

test("when the site says nothing of the video, its player is there all the same", async () => {
  const { page, data } = await watch("<title>Are you a robot?</title>");
  expect(data).toBeNull();
  expect(page).toContain("/embed/dQ-w9_WgXcQ");
});
