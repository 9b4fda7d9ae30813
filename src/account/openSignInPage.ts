import { pages } from "../ui/pages/pages";
import type { SignInReason } from "./routes";

/** If the sign-in page's code can't be loaded, the app loads anew: nothing of the former user may stay visible. */
export async function openSignInPage(source: SignInReason): Promise<void> {
  if (!(await pages.go("/signin", { source }))) location.replace(pages.locationOf("/signin", { source }));
}
