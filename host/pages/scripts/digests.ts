/*
 * Browsers would check a script's digest after the host has changed the script, so the host does that before. It finds the
 * digest behind the script's address, which no site gets to see.
 */
const mark = "#_host=";

export const withoutDigest = (address: string) => address.split(mark)[0]!;

/** In letters that need no escape, whatever the address stands in. */
export const withDigest = (address: string, digest: string) =>
  withoutDigest(address) +
  (digest && mark + digest.replace(/[^a-z\d]/gi, (letter) => `_${letter.charCodeAt(0).toString(16)}_`));

export const digestIn = (address: string) =>
  (address.split(mark)[1] ?? "").replace(/_([\da-f]+)_/g, (_all, code) =>
    String.fromCharCode(Number.parseInt(code, 16)),
  );
