import { type ComponentType, createContext } from "react";

export interface CodeBlockProps {
  code: string;
  language: string;
}

/** What a page provides above its replies to show fenced blocks of some languages in its own way. */
export const CodeBlockViews = createContext<ReadonlyMap<string, ComponentType<CodeBlockProps>>>(new Map());
