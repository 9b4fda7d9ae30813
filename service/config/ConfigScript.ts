import type { Fields } from "../fields";

/** What the service offers to the app, as tests want it. */
export class ConfigScript {
  /** In place of the usual configurations, by their names in the reply. */
  configurations: Fields = {};
  /** The flags by which the app is changed from outside. */
  remoteFlags: Fields = {};
}
