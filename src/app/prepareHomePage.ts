import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";

/** Loads the page's code and the database's engine while the user still signs in. */
export async function prepareHomePage(): Promise<void> {
  try {
    await import("./home/HomePage");
    const { appDatabase } = services.storageManager;
    await appDatabase.run((sql) => sql.selectFrom("file_attachment_entities").select("id").limit(1).execute());
  } catch (error) {
    logWarning("base", "The home page loads when it is needed.", error);
  }
}
