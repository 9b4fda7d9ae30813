import { pages } from "../ui/pages/pages";
import type { SignInReason } from "./routes";

/** Nothing of the former user stays on the screen: if the sign-in page can't be had, the app begins anew. */
export async function openSignInPage(source: SignInReason): Promise<void> {
  if (!(await pages.go("/signin", { source }))) location.replace(pages.locationOf("/signin", { source }));
}
