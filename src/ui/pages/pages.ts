import { BackOrder } from "./BackOrder";
import { PageStack } from "./PageStack";
import { colorStatusBar } from "./statusBar";

export const backOrder = new BackOrder();
export const pages = new PageStack(backOrder);
if (typeof document !== "undefined") colorStatusBar(pages);
