/** Makes a WAV file of PCM16: 44 bytes and then the samples, with the channels interleaved. */
export function toWav(samples: Int16Array, sampleRate: number, channels = 1): Uint8Array<ArrayBuffer> {
  const [riff, wave, fmt, data] = [0x46464952, 0x45564157, 0x20746d66, 0x61746164]; // the letters, last one first
  const frame = channels * 2;
  const format = [16, 1 | (channels << 16), sampleRate, sampleRate * frame, frame | (16 << 16)];
  const size = samples.byteLength;
  const file = new Uint8Array(44 + size);
  file.set(new Uint8Array(Uint32Array.of(riff!, 36 + size, wave!, fmt!, ...format, data!, size).buffer));
  file.set(new Uint8Array(samples.buffer, samples.byteOffset, size), 44);
  return file;
}
