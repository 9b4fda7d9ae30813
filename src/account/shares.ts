import { logError } from "../foundation/log/logger";
import { files } from "../platform/files";

const folder = "incoming";
/** How long a share (what another app has handed to this one) waits for its user, in ms. */
const longestWait = 30 * 86_400_000;

/** Returns the folders of the waiting shares, the oldest first. Removes old ones, judged by the time in their names. */
export async function waitingShares(): Promise<string[]> {
  const names = (await files.list(folder)).filter((name) => name.startsWith("share-"));
  const isOld = (name: string) => Number(name.split("-")[1]) < Date.now() - longestWait;
  for (const name of names.filter(isOld)) await files.remove(`${folder}/${name}`);
  const waiting = names.filter((name) => !isOld(name)).sort();
  return waiting.map((name) => `${folder}/${name}`);
}

/** The uid of the user for whom a share waits. Undefined when it's for whoever is signed in, or signs in next. */
export async function ownerOfShare(path: string): Promise<string | undefined> {
  return (await files.read(`${path}/owner`))?.text();
}

/** Call it when an account is left: what was shared for it then waits until its user is back. Nobody else gets it. */
export async function keepSharesFor(uid: string): Promise<void> {
  try {
    for (const path of await waitingShares()) {
      if ((await ownerOfShare(path)) !== undefined) continue;
      await files.write(`${path}/owner`, uid).catch(() => files.remove(path));
    }
  } catch (error) {
    logError("account", "shares stay without an owner", error);
  }
}

/** Removes picked files and shares, except for those that wait for another user. */
export async function eraseIncoming(uid: string): Promise<void> {
  for (const name of await files.list(folder)) {
    const path = `${folder}/${name}`;
    const owner = await ownerOfShare(path);
    if (owner === undefined || owner === uid) await files.remove(path);
  }
}
