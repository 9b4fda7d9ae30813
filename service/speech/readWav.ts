/*
 * Checks uploaded recordings and measures how much of them is loud. `readWav` turns a file into
 * samples, and `loudSeconds` judges such samples frame by frame without knowing where they came
 * from.
 */
import { Refusal, refusalCode } from "../envelope";

/** PCM16 mono at 16 kHz, as the recogniser takes it. Any other file is refused. */
export function readWav(file: Buffer): Int16Array {
  const isWav = file.toString("latin1", 0, 4) === "RIFF" && file.toString("latin1", 8, 16) === "WAVEfmt ";
  const format = isWav && {
    coding: file.readUInt16LE(20),
    channels: file.readUInt16LE(22),
    rate: file.readUInt32LE(24),
    bits: file.readUInt16LE(34),
  };
  // Comparing as JSON relies on the same order of keys on both sides. For a file that is no WAV,
  // `format` is false and differs too.
  const isRight = JSON.stringify(format) === JSON.stringify({ coding: 1, channels: 1, rate: 16_000, bits: 16 });
  if (!isRight)
    throw new Refusal(refusalCode.badRequest, `PCM16 mono at 16 kHz is wanted, not ${JSON.stringify(format)}`);
  const isWhole = file.readUInt32LE(4) === file.length - 8 && file.readUInt32LE(40) === file.length - 44;
  if (!isWhole || file.length % 2)
    throw new Refusal(refusalCode.badRequest, "The recording has another length than it says");
  // Copied first, so that the samples begin at offset 0 of a buffer that holds nothing else.
  return new Int16Array(new Uint8Array(file.subarray(44)).buffer);
}

/**
 * In samples: 20 ms at 16 kHz.
 */
const frameLength = 320;

/** How many seconds aren't quiet. */
export function loudSeconds(samples: Int16Array): number {
  let count = 0;
  for (let at = 0; at < samples.length; at += frameLength) {
    const frame = samples.subarray(at, at + frameLength);
    // The mean of the squares. The last frame may be shorter and is divided by its own length.
    const power = frame.reduce((sum, sample) => sum + sample * sample, 0) / frame.length;
    if (power > 300 ** 2) count += frame.length;
  }
  return count / 16_000;
}
