/*
 * Browsers would check a script's digest after the host has changed the script, so the host does that before. Firefox
 * tells the page's worker what the script's tag says. For other browsers the digest stands behind the script's address.
 * No site gets to see either.
 */
export const tellsDigests = (agent: string) => /\bFirefox\//.test(agent);

/** So that the browser knows none of its kinds, and checks nothing. */
export const hideDigest = (digest: string) => digest.replace(/\S+/g, "host-$&");
export const shownDigest = (digest: string) => digest.replace(/(?<!\S)host-/g, "");

const mark = "#_host=";

export const withoutDigest = (address: string) => address.split(mark)[0]!;

/** In characters that need no escape, wherever the address stands. */
export const withDigest = (address: string, digest: string) =>
  withoutDigest(address) +
  (digest && mark + digest.replace(/[^a-z\d]/gi, (letter) => `_${letter.charCodeAt(0).toString(16)}_`));

export const digestIn = (address: string) =>
  (address.split(mark)[1] ?? "").replace(/_([\da-f]+)_/g, (_all, code) =>
    String.fromCharCode(Number.parseInt(code, 16)),
  );
