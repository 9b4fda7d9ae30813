import { readDevice } from "../../platform/device";
import { afterFrame } from "../../platform/frames";
import { type LifeCycleState, lifeCycle } from "../../platform/lifeCycle";
import { isDebugBuild } from "../isDebugBuild";
import { logDebug, logInfo } from "../log/logger";
import { describeFields } from "../log/maskSecrets";
import { usesProductionHosts } from "../requests/hosts";
import { hasService, services } from "../services";
import { timeMsToIso } from "../values/dates";

type EventParameters = Readonly<Record<string, string>>;

/** Tells the service what users do. Each event is one request; a lost one is not sent again. */
export class EventTracker {
  /** One run of the app, not the login session. */
  readonly #sessionId = crypto.randomUUID();
  readonly #device = readDevice();
  #inForeground = false;

  constructor() {
    lifeCycle.state.subscribe((state) => this.#followLifeCycle(state));
  }

  reportEvent(name: string, parameters?: EventParameters): void {
    if (isDebugBuild() && usesProductionHosts()) {
      logDebug("report", `skip report ${name}, eventParameters: ${describeFields(parameters ?? {})}`);
      return;
    }
    const parameterText = parameters ? JSON.stringify(parameters, (_key, value) => shortened(value)) : "";
    const time = timeMsToIso(Date.now());
    afterFrame(() => this.#uploadEvent(name, parameterText, time)); // what the user waits for comes first
    logInfo("report", `do report ${name} ${parameterText.slice(0, 100)}`);
    if (isDebugBuild()) showInToast(name, parameters);
  }

  async #uploadEvent(name: string, parameterText: string, time: string): Promise<void> {
    const { apiClient, configManager, keyValueStore } = services;
    const device = await this.#device;
    await apiClient.executeRequest("POST", "/user_behavior/create_event_v2", {
      parameters: {
        client_info: {
          os: "android",
          os_channel: "web",
          os_version: device.osVersion,
          app_channel: "google_play",
          client_time: time,
          device: device.name,
          device_id: keyValueStore.localDeviceId,
          device_id_create_time: timeMsToIso(keyValueStore.localDeviceIdCreateTime),
          client_ip_location: configManager.readConfigValue("currentIPLocation", "Unknown"),
        },
        event_name: name,
        event_parameters: parameterText,
        session_id: this.#sessionId,
      },
      convert: () => undefined,
    });
  }

  #followLifeCycle(state: LifeCycleState): void {
    const inForeground = state === "resumed";
    if (inForeground === this.#inForeground) return;
    this.#inForeground = inForeground;
    this.reportEvent(inForeground ? "app_foreground" : "app_background");
    if (inForeground) services.installReports.reportNextDayActive();
  }
}

function shortened(value: unknown): unknown {
  return typeof value === "string" && value.length > 300 ? `${value.slice(0, 300)}...` : value;
}

/** For whoever checks the events: a switch of the developer page shows each one. */
function showInToast(name: string, parameters: EventParameters = {}): void {
  if (!services.keyValueStore.readBool("EnvToastEventNameKey", false) || !hasService("toasts")) return;
  const lines = Object.entries(parameters).map(([key, value]) => `    ${key}: ${value}`);
  afterFrame(() => services.toasts.showTypedToast([`event: ${name}`, "params:", ...lines].join("\n")));
}
