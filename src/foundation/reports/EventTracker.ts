/*
 * Reports user actions and moves between foreground and background to the service, one request per
 * event. `reportEvent` fixes the text and the time of an event at once, and leaves the upload for
 * later while the app is in front. The upload then adds the device, the ids and the location.
 * Life-cycle changes come in through the constructor and take the same path as other events.
 */
import { readDevice } from "../../platform/device";
import { afterFrame } from "../../platform/frames";
import { type LifeCycleState, lifeCycle } from "../../platform/lifeCycle";
import { isDebugBuild } from "../isDebugBuild";
import { logDebug, logInfo } from "../log/logger";
import { describeFields } from "../log/maskSecrets";
import { record, text } from "../record";
import { usesProductionHosts } from "../requests/hosts";
import { serviceCall } from "../requests/serviceCall";
import { services } from "../services";
import { readSetting } from "../storage/readSetting";
import { timeMsToIso } from "../values/dates";

const createEvent = serviceCall("POST", "/user_behavior/create_event_v2", {
  fields: {
    clientInfo: record("ClientInfo", {
      os: text,
      osChannel: text,
      osVersion: text,
      appChannel: text,
      clientTime: text,
      device: text,
      deviceId: text,
      deviceIdCreateTime: text,
      clientIpLocation: text,
    }),
    eventName: text,
    eventParameters: text,
    sessionId: text,
  },
  inBackground: true,
});

type EventParameters = Readonly<Record<string, string>>;

/** Tells the service what users do. Each event is one request; a lost one is not sent again. */
export class EventTracker {
  /** One run of the app, not the login session. */
  readonly #sessionId = crypto.randomUUID();
  /**
   * Read once, when the tracker is built; each upload awaits this same promise.
   */
  readonly #device = readDevice();
  readonly #listeners = new Set<(name: string, parameters: EventParameters) => void>();
  /**
   * Starts as false so that a first `resumed` counts as a change and is reported, while a start in
   * the background reports nothing.
   */
  #inForeground = false;

  constructor() {
    lifeCycle.state.follow((state) => this.#followLifeCycle(state));
  }

  reportEvent(name: string, parameters?: EventParameters): void {
    if (isDebugBuild() && usesProductionHosts()) {
      logDebug("report", `skip report ${name}, eventParameters: ${describeFields(parameters ?? {})}`);
      return;
    }
    // The replacer also gets the parameters object itself, which `shortened` passes on untouched.
    // Without parameters the text is empty.
    const parameterText = parameters ? JSON.stringify(parameters, (_key, value) => shortened(value)) : "";
    // Taken here because the upload may wait for a frame and for the device, which would make the
    // event look later than it was.
    const time = timeMsToIso(Date.now());
    const upload = () => this.#uploadEvent(name, parameterText, time);
    // What the user waits for comes first. A page that is being left has no later.
    if (lifeCycle.state.value === "resumed") afterFrame(upload);
    else void upload();
    logInfo("report", `do report ${name} ${parameterText.slice(0, 100)}`);
    // Listeners get the parameters at full length and don't wait for the upload. A skipped event
    // doesn't reach them.
    for (const listener of this.#listeners) listener(name, parameters ?? {});
  }

  /** Tells of each event that is reported, for developers who check them. */
  onReport(listener: (name: string, parameters: EventParameters) => void): void {
    this.#listeners.add(listener);
  }

  async #uploadEvent(name: string, parameterText: string, time: string): Promise<void> {
    const { keyValueStore } = services;
    const device = await this.#device;
    const clientInfo = {
      os: "android",
      osChannel: "web",
      osVersion: device.osVersion,
      appChannel: "google_play",
      clientTime: time,
      device: device.name,
      deviceId: keyValueStore.localDeviceId,
      deviceIdCreateTime: timeMsToIso(keyValueStore.localDeviceIdCreateTime),
      clientIpLocation: readSetting("currentIPLocation") ?? "Unknown",
    };
    await createEvent({
      clientInfo,
      eventName: name,
      eventParameters: parameterText,
      sessionId: this.#sessionId,
    });
  }

  #followLifeCycle(state: LifeCycleState): void {
    const inForeground = state === "resumed";
    // States other than `resumed` count as one, so `paused` followed by `detached` reports
    // `app_background` once.
    if (inForeground === this.#inForeground) return;
    this.#inForeground = inForeground;
    this.reportEvent(inForeground ? "app_foreground" : "app_background");
    if (inForeground) services.installReports.reportNextDayActive();
  }
}

/**
 * A cut text ends up 303 characters long, dots included; values that aren't strings pass through.
 */
function shortened(value: unknown): unknown {
  return typeof value === "string" && value.length > 300 ? `${value.slice(0, 300)}...` : value;
}
