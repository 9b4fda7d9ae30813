import { isDebugBuild } from "../foundation/isDebugBuild";
import { pages } from "../ui/pages/pages";

/** Does nothing in a release build. */
export function openDeveloperPage(): void {
  if (isDebugBuild()) void pages.push("/dev");
}
