/** Samples as messages carry them: PCM16, little-endian, in Base64. */
export function base64Of(samples: Int16Array): string {
  const bytes: ArrayLike<number> = new Uint8Array(samples.buffer, samples.byteOffset, samples.byteLength);
  return btoa(String.fromCharCode.apply(null, bytes as number[])); // spreading them would take ten times as long
}

export function samplesIn(base64: string): Int16Array<ArrayBuffer> {
  const text = atob(base64);
  const bytes = new Uint8Array(text.length & ~1);
  for (let at = 0; at < bytes.length; at++) bytes[at] = text.charCodeAt(at);
  return new Int16Array(bytes.buffer);
}
