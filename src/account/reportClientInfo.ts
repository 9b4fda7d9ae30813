import { clientLocale } from "../foundation/device/clientLocale";
import { services } from "../foundation/services";

/** Tells the service the user's language and the distance to UTC in whole hours. */
export async function reportClientInfo(): Promise<void> {
  const hours = Math.trunc(-new Date().getTimezoneOffset() / 60);
  await services.apiClient.executeRequest("POST", "/user/update_user_client_info", {
    parameters: { locale: clientLocale(), timezone: String(hours) },
    convert: () => undefined,
  });
}
