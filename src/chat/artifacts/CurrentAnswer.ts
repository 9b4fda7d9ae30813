import { createContext } from "react";
import type { MessageItemViewModel } from "../MessageItemViewModel";

/** The message in whose text a block stands. */
export const CurrentAnswer = createContext<MessageItemViewModel | undefined>(undefined);
