import type { PageMessage } from "../../../src/ui/web/frameMessages";

/** What the host sends in place of a page: a word for the app. */
const { app, message } = document.currentScript!.dataset;
const path = location.pathname + location.search.replace(/[?&]_host=\w+/, "");
parent.postMessage({ ...JSON.parse(message!), path } as PageMessage, app!);
