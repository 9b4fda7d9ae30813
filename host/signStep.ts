import { constants, createHash, publicEncrypt } from "node:crypto";
import type { Settings } from "./settings";
import { testStepSignature } from "./testStepSignature";

export interface StepSignature {
  /** In ms since the epoch, by the host's clock: that of a phone can be wrong. */
  readonly timestamp: number;
  readonly signature: string;
}

export function isStepUid(uid: unknown): uid is string {
  return typeof uid === "string" && /^task:[0-9a-f-]{36}$/.test(uid);
}

/**
 * Proves to the service that the app itself asks for a step of a growing picture. A page can keep no secret, so the host
 * has it. Undefined where the operator has named none.
 */
export function signStep(
  taskUid: string,
  { stepSignature, localService }: Pick<Settings, "stepSignature" | "localService">,
): StepSignature | undefined {
  const means = stepSignature ?? (localService ? testStepSignature : undefined);
  if (!means) return undefined;
  const timestamp = Date.now();
  const digest = createHash("sha256").update(`${taskUid}${timestamp}${means.secret}`).digest();
  const padding = constants.RSA_PKCS1_OAEP_PADDING;
  const signature = publicEncrypt({ key: means.publicKey, padding, oaepHash: "sha256" }, digest).toString("base64");
  return { timestamp, signature };
}
