import type { Recording } from "./Recording";

const blockLength = 4096;
const bitsPerSample = 16;

/** Halves a sound's size without loss: each sample is predicted from the two before it, and only the error is kept. */
export function encodeFlac({ samples, sampleRate, channels }: Recording): Uint8Array<ArrayBuffer> {
  const length = samples.length / channels;
  const out = new BitWriter(samples.byteLength);
  out.put(0x664c6143, 32); // "fLaC"
  out.put(0x80, 8); // the header's only block, which describes the stream
  out.put(34, 24);
  out.put(blockLength, 16);
  out.put(blockLength, 16);
  out.put(0, 48); // the sizes of the smallest and the largest frame: unknown
  out.put(sampleRate, 20);
  out.put(channels - 1, 3);
  out.put(bitsPerSample - 1, 5);
  out.put(length, 36);
  out.put(0, 128); // no checksum of the sound
  for (let at = 0; at < length; at += blockLength) {
    putFrame(out, at / blockLength, channels, samples.subarray(at * channels, (at + blockLength) * channels));
  }
  return out.bytes;
}

function putFrame(out: BitWriter, number: number, channels: number, samples: Int16Array): void {
  const length = samples.length / channels;
  const start = out.length;
  out.put(0xfff8, 16);
  out.put(0x70, 8); // the frame's length follows; the sample rate is in the header
  out.put(channels - 1, 4);
  out.put(0, 4); // the bits per sample, too
  for (const byte of new TextEncoder().encode(String.fromCodePoint(number))) out.put(byte, 8); // for up to 85 minutes
  out.put(length - 1, 16);
  out.put(checksum(out.since(start), 0x07, 8), 8);
  for (let channel = 0; channel < channels; channel++) {
    putChannel(
      out,
      Int32Array.from({ length }, (_, at) => samples[at * channels + channel]!),
    );
  }
  out.fillByte();
  out.put(checksum(out.since(start), 0x8005, 16), 16);
}

function putChannel(out: BitWriter, samples: Int32Array): void {
  const order = samples.length > 2 ? 2 : 0;
  out.put((8 + order) << 1, 8);
  for (const sample of samples.subarray(0, order)) out.put(sample, bitsPerSample);
  // Small errors of either sign become small numbers.
  const errors = samples.slice(order).map((sample, at) => {
    const error = order ? sample - 2 * samples[at + 1]! + samples[at]! : sample;
    return error < 0 ? -2 * error - 1 : 2 * error;
  });
  const mean = errors.reduce((sum, error) => sum + error, 0) / errors.length;
  const lowBits = Math.min(14, Math.floor(Math.log2(Math.max(1, mean))));
  out.put(lowBits, 10); // one number of low bits for all errors
  for (const error of errors) {
    out.put(0, error >>> lowBits);
    out.put(1, 1);
    out.put(error, lowBits);
  }
}

function checksum(bytes: Uint8Array, polynomial: number, width: number): number {
  let sum = 0;
  for (const byte of bytes) {
    sum ^= byte << (width - 8);
    for (let bit = 0; bit < 8; bit++) sum = (sum << 1) ^ ((sum >> (width - 1)) & 1 ? polynomial : 0);
    sum &= 2 ** width - 1;
  }
  return sum;
}

/** Writes numbers one after the other, each with its own number of bits. */
class BitWriter {
  #bytes: Uint8Array<ArrayBuffer>;
  #held = 0;
  #heldBits = 0;
  /** In whole bytes. */
  length = 0;

  constructor(expectedLength: number) {
    this.#bytes = new Uint8Array(expectedLength + 1024);
  }

  get bytes(): Uint8Array<ArrayBuffer> {
    return this.#bytes.slice(0, this.length);
  }

  since(start: number): Uint8Array {
    return this.#bytes.subarray(start, this.length);
  }

  /** Writes the lowest `width` bits of the value, the highest of them first. */
  put(value: number, width: number): void {
    let rest = width;
    for (; rest > 16; rest -= 16) this.#put(Math.floor(value / 2 ** (rest - 16)), 16);
    this.#put(value, rest);
  }

  fillByte(): void {
    this.put(0, (8 - this.#heldBits) % 8);
  }

  #put(value: number, width: number): void {
    this.#held = (this.#held << width) | (value & (2 ** width - 1));
    this.#heldBits += width;
    while (this.#heldBits >= 8) {
      this.#heldBits -= 8;
      this.#add((this.#held >>> this.#heldBits) & 255);
    }
  }

  #add(byte: number): void {
    if (this.length === this.#bytes.length) {
      const longer = new Uint8Array(2 * this.length);
      longer.set(this.#bytes);
      this.#bytes = longer;
    }
    this.#bytes[this.length++] = byte;
  }
}
