import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { addOtherRoutes } from "./startRoutes";

/** Loads the home page's code and the database engine while the user is still signing in. */
export async function prepareHomePage(): Promise<void> {
  try {
    await addOtherRoutes();
    await import("./home/HomePage");
    await services.appDatabase.open();
  } catch (error) {
    logWarning("base", "The home page loads when it is needed.", error);
  }
}
