import { list, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { AppConfigRecord } from "../records/config/AppConfigRecord";

/** What the service offers under these names. One malformed entry fails the whole reply. */
export const getAppConfigs = serviceCall("POST", "/app_config/get_app_configs", {
  fields: { configNames: list(text) },
  reply: AppConfigRecord,
  inBackground: true,
});
