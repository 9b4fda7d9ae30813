/** Pictures and files need no permission: the user hands them over in the browser's own picker. */
export type PermissionKind = "camera" | "microphone" | "speechRecognition" | "notification";

/** Denied: the browser can still ask. Permanently denied: only the user can change it, in the browser's settings. */
export type PermissionStatus = "granted" | "denied" | "permanentlyDenied";

type Source = "camera" | "microphone" | "notifications";

/** Speech is recorded by the app itself, so it needs the microphone and nothing else. */
const sources: Record<PermissionKind, Source> = {
  camera: "camera",
  microphone: "microphone",
  speechRecognition: "microphone",
  notification: "notifications",
};

const statuses: Record<PermissionState, PermissionStatus> = {
  granted: "granted",
  prompt: "denied",
  denied: "permanentlyDenied",
};

export async function permissionStatus(kind: PermissionKind): Promise<PermissionStatus> {
  try {
    const { state } = await navigator.permissions.query({ name: sources[kind] as PermissionName });
    return statuses[state];
  } catch {
    return "denied"; // this browser tells only when it is asked for the thing itself
  }
}

/** Lets the browser ask the user, once for kinds that need the same. */
export async function requestPermissions(
  kinds: readonly PermissionKind[],
): Promise<ReadonlyMap<PermissionKind, PermissionStatus>> {
  const answers = new Map<Source, PermissionStatus>();
  for (const kind of kinds) if (!answers.has(sources[kind])) answers.set(sources[kind], await request(kind));
  return new Map(kinds.map((kind) => [kind, answers.get(sources[kind])!]));
}

async function request(kind: PermissionKind): Promise<PermissionStatus> {
  if (kind === "notification") {
    const answer = await Notification.requestPermission();
    return answer === "default" ? "denied" : statuses[answer];
  }
  try {
    const stream = await navigator.mediaDevices.getUserMedia(kind === "camera" ? { video: true } : { audio: true });
    for (const track of stream.getTracks()) track.stop();
    return "granted";
  } catch (error) {
    const refused = error instanceof DOMException && error.name === "NotAllowedError";
    // Without a camera there is nothing to allow. What opens it next tells the user what is wrong.
    return refused ? permissionStatus(kind) : "granted";
  }
}
