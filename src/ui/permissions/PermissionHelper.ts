import { logInfo, logWarning } from "../../foundation/log/logger";
import {
  type PermissionKind,
  type PermissionStatus,
  permissionStatus,
  requestPermissions,
} from "../../platform/permissions";
import { showPermissionSettings } from "./showPermissionSettings";

interface Callbacks {
  /** Called right before the browser asks the user. */
  readonly beforeRequest?: (kind: PermissionKind) => void;
  /** Called with what the user answered. */
  readonly onAnswer?: (kind: PermissionKind, status: PermissionStatus) => void;
}

/** The one place where the app asks for permissions. */
export class PermissionHelper {
  #running = false;

  /** Whether all of these are allowed, after asking for those that can still be asked for. One call at a time. */
  async checkPermissions(kinds: readonly PermissionKind[], callbacks: Callbacks = {}): Promise<boolean> {
    if (this.#running) {
      logWarning("permission", "hasRunningPermissionRequest is true, return false");
      return false;
    }
    this.#running = true;
    try {
      const result = await check(kinds, callbacks);
      logInfo("permission", `checkPermissions done result: ${result}`);
      return result;
    } finally {
      this.#running = false;
    }
  }
}

async function check(kinds: readonly PermissionKind[], { beforeRequest, onAnswer }: Callbacks): Promise<boolean> {
  const statuses = await Promise.all(kinds.map(permissionStatus));
  kinds.forEach((kind, index) => {
    logInfo("permission", `check permission: ${kind} ${statuses[index]}`);
  });
  const blocked = kinds.filter((_kind, index) => statuses[index] === "permanentlyDenied");
  if (blocked.length > 0) {
    logInfo("permission", `Permission permanently denied: ${blocked}`);
    // A user who has refused notifications isn't bothered about them again.
    if (blocked.some((kind) => kind !== "notification")) showPermissionSettings(blocked);
    return false;
  }
  const refused = kinds.filter((_kind, index) => statuses[index] === "denied");
  if (refused.length === 0) return true;
  logInfo("permission", `Permission denied: ${refused}`);
  for (const kind of refused) beforeRequest?.(kind);
  const answers = await requestPermissions(refused);
  for (const [kind, status] of answers) {
    logInfo("permission", `permission request result ${kind} ${status}`);
    onAnswer?.(kind, status);
  }
  return [...answers.values()].every((status) => status === "granted");
}
