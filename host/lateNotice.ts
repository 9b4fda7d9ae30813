import type { IncomingHttpHeaders } from "node:http";
import { textsOf } from "../src/l10n/texts";

/** On a slow line the app's code takes a while, too. */
const style = `
  #root > p { margin: 40vh 32px 0; text-align: center; visibility: hidden; animation: late 0s 15s forwards }
  #root > p > a { display: block; margin: 24px; text-decoration: underline }
  @keyframes late { to { visibility: visible } }`;

/** Stands in the app's place until it starts. When its code doesn't come, nothing else could say so. */
export async function lateNotice({ "accept-language": languages = "" }: IncomingHttpHeaders): Promise<string> {
  const text = await textsOf(languages.split(/[,;]/, 1)[0]!);
  return `<style>${style}</style><p dir="auto">${text("serviceUnreachable")} <a href="">${text("reload")}</a></p>`;
}
