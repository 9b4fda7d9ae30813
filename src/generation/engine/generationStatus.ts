import { text } from "../../l10n/texts";
import { type GenerationRecord, resultPictures, runningCode } from "./GenerationRecord";

/** Why there is no result. */
export type ImageGenerationErrorType =
  | "networkError"
  /** What was asked for, or came out, isn't allowed. */
  | "contentSafety"
  | "systemBusy"
  /** The user has made as much as they may. */
  | "toolsLimit"
  /** They ask for too much at a time. */
  | "tailLimit"
  | "serviceError";

const errorTypes: Readonly<Record<number, ImageGenerationErrorType>> = {
  [-234]: "networkError",
  30008: "contentSafety",
  30100: "contentSafety",
  30210: "contentSafety",
  30502: "systemBusy",
  30506: "toolsLimit",
  30507: "toolsLimit",
  30509: "toolsLimit",
  30511: "toolsLimit",
  30530: "tailLimit",
};

export const errorTypeForCode = (code: number): ImageGenerationErrorType => errorTypes[code] ?? "serviceError";

export interface FailedGeneration {
  readonly kind: "failed";
  readonly errorType: ImageGenerationErrorType;
  readonly code: number;
  readonly message?: string | undefined;
}

export type ImageGenerationTaskStatus =
  | { readonly kind: "pending" }
  /** The photos are on their way, or the service is being asked to begin. */
  | { readonly kind: "started" }
  | { readonly kind: "processing" }
  | { readonly kind: "completed"; readonly result: GenerationRecord }
  | FailedGeneration;

/** How a run stands by the service's record of it. Without a picture it isn't done. */
export function statusOf(record: GenerationRecord): ImageGenerationTaskStatus {
  const { resultCode: code, result } = record;
  if (code === runningCode) return { kind: "processing" };
  if (code === 0 && resultPictures(record).length > 0) return { kind: "completed", result: record };
  return { kind: "failed", errorType: errorTypeForCode(code), code, message: result?.errorMsg };
}

export function isTaskFinished({ kind }: ImageGenerationTaskStatus): boolean {
  return kind === "completed" || kind === "failed";
}

const failureTexts = {
  networkError: "networkErrorCheckConnection",
  contentSafety: "contentPolicyViolation",
  systemBusy: "systemBusy",
  toolsLimit: "generationLimitReached",
  tailLimit: "operationTooFrequent",
  serviceError: "serviceError",
} as const;

/** What the user is told in the place of the result. */
export function generationFailureText({ errorType }: FailedGeneration): string {
  return text(failureTexts[errorType]).trim();
}
