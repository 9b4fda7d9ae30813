/*
 * Takes in what the app reports about its device and its events, checks the form, and answers ok
 * without storing any of it.
 */
import type { Calls } from "./Call";
import { ok } from "./envelope";
import { object, optionalText, text } from "./fields";

const clientInfoFields = [
  "os",
  "os_channel",
  "os_version",
  "app_channel",
  "client_time",
  "device",
  "device_id",
  "device_id_create_time",
  "client_ip_location",
];

/** What the app reports of itself. The service only looks whether it is well formed. */
export const deviceCalls: Calls = {
  "POST /user_behavior/create_event_v2": ({ body }) => {
    // The values are read only for the check; client_info has to be there with each of the listed
    // fields.
    const clientInfo = object(body, "client_info");
    for (const name of clientInfoFields) text(clientInfo, name);
    for (const name of ["event_name", "event_parameters", "session_id"]) text(body, name);
    return ok;
  },

  "POST /user/app_install": () => ok,

  "POST /user/set_adjust_id": ({ body }) => {
    // Unlike the fields of an event, each of these may be missing.
    for (const name of ["gps_ad_id", "idfa", "ad_id"]) optionalText(body, name);
    return ok;
  },
};
