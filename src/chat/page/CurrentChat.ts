import { createContext, use } from "react";
import type { ChatViewModel } from "../ChatViewModel";

export const CurrentChat = createContext<ChatViewModel | undefined>(undefined);

/** The chat that the component belongs to. */
export function useChat(): ChatViewModel {
  const chat = use(CurrentChat);
  if (!chat) throw new Error("This component stands in no chat.");
  return chat;
}
