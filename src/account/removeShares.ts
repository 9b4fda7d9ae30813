import { logError } from "../foundation/log/logger";
import { files } from "../platform/files";

const folder = "incoming";

/** Drops what other apps have shared and nobody has taken yet: it was for the account that is being left. */
export async function removeShares(): Promise<void> {
  try {
    const shares = (await files.list(folder)).filter((name) => name.startsWith("share-"));
    await Promise.all(shares.map((name) => files.remove(`${folder}/${name}`)));
  } catch (error) {
    logError("account", "shares stay", error);
  }
}
