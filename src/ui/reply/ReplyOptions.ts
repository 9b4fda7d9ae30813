import { createContext } from "react";

/** How a reply shows its blocks. */
export const ReplyOptions = createContext({ blockActionsEnabled: false, plainTables: false, showCodeHeader: true });
