import { clientLocale } from "../foundation/device/clientLocale";
import { text } from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";

const updateClientInfo = serviceCall("POST", "/user/update_user_client_info", {
  fields: { locale: text, timezone: text },
  inBackground: true,
});

/** Tells the service the user's language and the distance to UTC in whole hours. */
export async function reportClientInfo(): Promise<void> {
  const hours = Math.trunc(-new Date().getTimezoneOffset() / 60);
  await updateClientInfo({ locale: clientLocale(), timezone: String(hours) });
}
