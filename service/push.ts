import { randomUUID } from "node:crypto";
import { generateVAPIDKeys, type PushSubscription, sendNotification, type VapidKeys } from "web-push";
import type { Call, Calls, LocalService } from "./Call";
import { ok } from "./envelope";
import { object, text, texts } from "./fields";
import type { User } from "./State";
import { signedInUser } from "./sessions";

/** A browser that the push platform can reach, by the token that the platform gave it. */
interface Subscriber {
  readonly subscription: PushSubscription;
  readonly topics: readonly string[];
}

/** Where a user wants to be notified, by the device's id. */
interface Device {
  readonly userUid: string;
  readonly token: string;
}

export class PushScript {
  /** What was sent to the users' devices, oldest first. */
  readonly notifications: object[] = [];
}

const subscribersOf = ({ state }: LocalService) => state.table<Subscriber>("pushSubscribers");
const devicesOf = ({ state }: LocalService) => state.table<Device>("pushDevices");

function keysOf({ state }: LocalService): VapidKeys {
  const keys = state.table<VapidKeys>("pushKeys");
  return keys.get("own") ?? keys.set("own", generateVAPIDKeys());
}

export const pushCalls: Calls = {
  // The push platform, which is really another server. Its JSON has no envelope.
  "GET /push/key": ({ service }) => ({ publicKey: keysOf(service).publicKey }),

  "POST /push/devices": ({ service, body }) => {
    const subscription = object(body, "subscription") as unknown as PushSubscription;
    const subscribers = subscribersOf(service);
    const known = subscribers.entries().find(([, each]) => each.subscription.endpoint === subscription.endpoint);
    const token = known?.[0] ?? randomUUID();
    subscribers.set(token, { subscription, topics: texts(body, "topics") });
    return { token };
  },

  "POST /device/event/login": (call) => {
    const { uid } = signedInUser(call);
    for (const name of ["app_locale", "app_version", "os_type", "push_type"]) text(call.body, name);
    devicesOf(call.service).set(text(call.body, "device_id"), { userUid: uid, token: text(call.body, "push_token") });
    return ok;
  },

  "POST /device/event/logout": (call) => {
    signedInUser(call);
    devicesOf(call.service).delete(text(call.body, "device_id"));
    return ok;
  },
};

/** "Notify me in 20 s" brings a notification to all of the user's devices, also while the app is closed. */
export function notifyIfAsked({ service }: Call, { uid }: User, question: string, conversationId: string): void {
  const [asked, seconds = "5"] = /\bnotify me\b(?:.*?\b(\d+) ?s)?/i.exec(question) ?? [];
  if (!asked) return;
  // Here and not in the timer, where an id that fits into no address would end the host's process.
  const url = `${service.appOrigin}/?convId=${encodeURIComponent(conversationId)}`;
  const message = () => ({
    messageId: randomUUID(),
    sentTime: Date.now(),
    notification: { title: "Tessor", body: "You wanted to hear from me. Tap to go on with our chat." },
    data: {
      tag: "reminder",
      action: "open_url",
      extra: JSON.stringify({ url }),
    },
  });
  setTimeout(() => {
    const devices = devicesOf(service).entries();
    for (const [, { userUid, token }] of devices) if (userUid === uid) void send(service, token, message());
  }, Number(seconds) * 1000).unref();
}

async function send(service: LocalService, token: string, message: object): Promise<void> {
  const subscriber = subscribersOf(service).get(token);
  if (!subscriber) return;
  service.control.of(PushScript).notifications.push(message);
  try {
    const vapidDetails = { subject: "mailto:push@example.com", ...keysOf(service) };
    await sendNotification(subscriber.subscription, JSON.stringify(message), { vapidDetails, TTL: 3600 });
  } catch (error) {
    console.log(`The notification could not be sent: ${(error as Error).message}`);
  }
}
