import { createContext } from "react";

/** Whether the messages belong to a conversation whose pictures grow. No words show beside them there. */
export const MakeItMoreChatContext = createContext(false);
