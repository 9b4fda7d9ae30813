/** How the files of each kind begin, in latin letters. */
const beginnings: readonly (readonly [beginning: RegExp, type: string])[] = [
  [/^\xff\xd8\xff/, "image/jpeg"],
  [/^[\s\S]PNG/, "image/png"],
  [/^GIF8/, "image/gif"],
  [/^RIFF[\s\S]{4}WEBP/, "image/webp"],
  [/^[\s\S]{4}ftyp(?:hei|mif|msf|hev)/, "image/heic"],
  [/^[\s\S]{4}ftyp(?:iso|mp4|avc1)/, "video/mp4"],
];

/** What kind of picture or film it is: its first bytes know it better than its name. */
export async function photoTypeOf(photo: Blob): Promise<string | undefined> {
  const head = new TextDecoder("latin1").decode(await photo.slice(0, 16).arrayBuffer());
  return beginnings.find(([beginning]) => beginning.test(head))?.[1] ?? (photo.type || undefined);
}
