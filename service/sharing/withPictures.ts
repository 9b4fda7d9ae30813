import type { LocalService } from "../Call";
import { Html } from "../pages/html";

const pictures = /(?<=<img src=")[^"]+/g;

/** Strangers reach nothing of the local service but its shared pages, so its pictures stand in them. */
export async function withPictures({ source }: Html, { appOrigin, url }: LocalService): Promise<Html> {
  const found = new Map<string, string>();
  for (const [address] of source.matchAll(pictures)) {
    const own = address.replace(appOrigin, url);
    if (!own.startsWith(`${url}/api/`)) continue;
    const answer = await fetch(own);
    const content = Buffer.from(await answer.arrayBuffer()).toString("base64");
    if (answer.ok) found.set(address, `data:${answer.headers.get("content-type")};base64,${content}`);
  }
  return new Html(source.replace(pictures, (address) => found.get(address) ?? address));
}
