import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { addOtherRoutes } from "./startRoutes";

/** Loads the page's code and the database's engine while the user still signs in. */
export async function prepareHomePage(): Promise<void> {
  try {
    await addOtherRoutes();
    await import("./home/HomePage");
    await services.appDatabase.open();
  } catch (error) {
    logWarning("base", "The home page loads when it is needed.", error);
  }
}
