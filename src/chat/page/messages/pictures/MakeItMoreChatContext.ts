import { createContext } from "react";

/** Whether the messages belong to a conversation whose pictures grow. What comes with them says nothing there. */
export const MakeItMoreChatContext = createContext(false);
