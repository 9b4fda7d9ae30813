import { createElement, type ReactNode } from "react";
import type { PageChunk } from "./routes";
import type { StackEntry } from "./StackEntry";

/** Makes the page's model, once for however often React draws the page, and what React draws. */
export function drawPage(chunk: PageChunk<object>, parameters: object, page: StackEntry): ReactNode {
  if (!chunk.model) return createElement(chunk.default, parameters);
  try {
    const model = chunk.model(parameters, page);
    page.takeModel(model);
    return createElement(chunk.default, { ...parameters, model });
  } catch (error) {
    return createElement(FailedPage, { error }); // a page that can't open takes no other page with it
  }
}

function FailedPage({ error }: { error: unknown }): never {
  throw error;
}
