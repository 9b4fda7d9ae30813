import { createContext } from "react";

/** How a reply shows its blocks. */
export const BlockOptions = createContext({ blockActionsEnabled: false, plainTables: false, showCodeHeader: true });
