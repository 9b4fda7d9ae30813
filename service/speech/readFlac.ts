import { Refusal, refusalCode } from "../envelope";

interface Recording {
  readonly sampleRate: number;
  readonly channels: number;
  readonly seconds: number;
}

/** What the head of a FLAC file says. */
export function readFlac(file: Buffer): Recording {
  const isFlac = file.toString("latin1", 0, 4) === "fLaC" && (file[4]! & 0x7f) === 0 && file.length > 42;
  if (!isFlac) throw new Refusal(refusalCode.badRequest, "The recording is no FLAC");
  const format = file.readBigUInt64BE(18); // 20 bits for the rate, 3 for the channels, 5, and 36 for the length
  const sampleRate = Number(format >> 44n);
  return {
    sampleRate,
    channels: Number((format >> 41n) & 7n) + 1,
    seconds: Number(format & 0xfffffffffn) / sampleRate,
  };
}
