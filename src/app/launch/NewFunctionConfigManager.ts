/*
 * Fetches the announcement of a new function and holds the latest one in a kept value. Building
 * the manager restores what the device has stored, and a later refresh replaces it only when the
 * service sends a new announcement.
 */
import { KeptValue } from "../../config/KeptValue";
import { logWarning } from "../../foundation/log/logger";
import { integer, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { commonHandleRespError } from "../../ui/commonHandleRespError";

/** A new function of the app, as the service announces it. */
export const NewFunctionConfig = record("NewFunctionConfig", {
  image: text,
  title: text,
  subtitle: text,
  buttonTitle: text,
  buttonUrl: text,
  version: integer,
});
export type NewFunctionConfig = RecordOf<typeof NewFunctionConfig>;

const fetchNewFunctionPopup = serviceCall("POST", "/mobile/mobile_new_function", {
  fields: {},
  reply: record("NewFunctionReply", { newFunctionPopup: optional(NewFunctionConfig) }),
  inBackground: true,
});

/** Keeps the latest announcement, also on the device. */
export class NewFunctionConfigManager {
  readonly config = new KeptValue("newFunctionConfigKey", NewFunctionConfig, { ofAccount: false });

  /**
   * An unreadable stored announcement is logged and goes no further, so building the manager still
   * succeeds and a refresh can bring a new one.
   */
  constructor() {
    try {
      this.config.restore();
    } catch (error) {
      logWarning("NewFunctionConfigManager", "the stored announcement can't be read", error);
    }
  }

  async refreshNewFunctionConfig(): Promise<void> {
    const reply = await fetchNewFunctionPopup({});
    // A failed request and a reply without an announcement both leave the kept one as it is.
    if (commonHandleRespError(reply, false) || !reply.data.newFunctionPopup) return;
    this.config.keep(reply.data.newFunctionPopup);
  }
}
