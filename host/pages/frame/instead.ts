import type { PageMessage } from "../../../src/ui/web/frameMessages";
import { withoutMark } from "./visitMark";

/** What the host sends in place of a page: a word for the app. */
const { app, message } = document.currentScript!.dataset;
const path = withoutMark(location.pathname + location.search);
parent.postMessage({ ...JSON.parse(message!), path } as PageMessage, app!);
