import type { Calls } from "../Call";
import { ConfigScript } from "./ConfigScript";

/** The flags by which the app is changed from outside. They really come from another server, without an envelope. */
export const remoteFlagCalls: Calls = {
  "GET /remote_flags": ({ service }) => service.control.of(ConfigScript).remoteFlags,
};
