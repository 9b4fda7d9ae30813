import type { Calls } from "../Call";
import { ConfigScript } from "./ConfigScript";

/** Another server's in truth: the flags by which the app is changed from outside. Their JSON has no envelope. */
export const remoteFlagCalls: Calls = {
  "GET /remote_flags": ({ service }) => service.control.of(ConfigScript).remoteFlags,
};
