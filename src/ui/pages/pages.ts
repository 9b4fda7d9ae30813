/*
 * Builds the shared page stack on the back order, which must exist first.
 */
import { BackOrder } from "./BackOrder";
import { PageStack } from "./PageStack";

export const backOrder = new BackOrder();
export const pages = new PageStack(backOrder);
