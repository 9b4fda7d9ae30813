import "../../../src/app/registerServices";
import "../../../src/chat/register";
import "../../../src/data/stores/register";
import { addLogListener, LogLevel } from "../../../src/foundation/log/logger";
import { services } from "../../../src/foundation/services";

declare global {
  var appServices: typeof services;
}

globalThis.appServices = services;
services.accountManager; // enters the account, as at the start of the app

addLogListener(({ level, message, error }) => {
  if (level === LogLevel.error) console.error(message, error);
});
