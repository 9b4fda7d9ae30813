import { logWarning } from "../../foundation/log/logger";
import { integer, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { services } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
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
});

const storageKey = "newFunctionConfigKey";

/** Keeps the latest announcement, on the device too. */
export class NewFunctionConfigManager {
  readonly config = new ValueStream(restore());

  async refreshNewFunctionConfig(): Promise<void> {
    const reply = await fetchNewFunctionPopup({});
    if (commonHandleRespError(reply, false) || !reply.data.newFunctionPopup) return;
    const config = reply.data.newFunctionPopup;
    this.config.set(config);
    void services.keyValueStore.writeString(storageKey, JSON.stringify(NewFunctionConfig.write(config)), false);
  }
}

function restore(): NewFunctionConfig | undefined {
  try {
    const stored = services.keyValueStore.readString(storageKey, false);
    return stored === undefined ? undefined : NewFunctionConfig.read(JSON.parse(stored));
  } catch (error) {
    logWarning("NewFunctionConfigManager", "the stored announcement can't be read", error);
    return undefined;
  }
}
