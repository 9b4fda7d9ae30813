/*
 * Encrypts and signs with one key per instance: `open` restores what `close` made only under the
 * same name, while `sign` gives a short text to compare.
 */
import { createCipheriv, createDecipheriv, createHash, createHmac, randomBytes } from "node:crypto";

const authTagLength = 16;

/**
 * For values that the host hands to itself by way of the browser: nobody else can read them, change them or use them
 * under another name.
 */
export class Seal {
  readonly #key: Buffer;

  constructor(secret: string | undefined) {
    // Without a secret, nothing sealed or signed outlives this instance.
    this.#key = secret ? createHash("sha256").update(secret).digest() : randomBytes(32);
  }

  close(value: unknown, name: string): string {
    // GCM breaks if a start repeats under one key.
    const start = randomBytes(12);
    const cipher = createCipheriv("aes-256-gcm", this.#key, start, { authTagLength }).setAAD(Buffer.from(name));
    const sealed = [cipher.update(JSON.stringify(value)), cipher.final()];
    // Bytes 0 to 11 are the start, 12 to 27 the tag, then the ciphertext: `open` cuts there.
    return Buffer.concat([start, cipher.getAuthTag(), ...sealed]).toString("base64url");
  }

  open(text: string, name: string): unknown {
    const bytes = Buffer.from(text, "base64url");
    try {
      const decipher = createDecipheriv("aes-256-gcm", this.#key, bytes.subarray(0, 12), { authTagLength });
      decipher.setAAD(Buffer.from(name));
      decipher.setAuthTag(bytes.subarray(12, 12 + authTagLength));
      return JSON.parse(
        decipher.update(bytes.subarray(12 + authTagLength), undefined, "utf8") + decipher.final("utf8"),
      );
    } catch {
      // A changed text or another name makes `final` throw.
      return undefined;
    }
  }

  sign(text: string): string {
    // 22 characters of 6 bits keep 132 of the 256 bits.
    return createHmac("sha256", this.#key).update(text).digest("base64url").slice(0, 22);
  }
}
