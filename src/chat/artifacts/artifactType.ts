/*
 * Sorts the type names that artifacts carry into five kinds, each with an icon and a colour. A
 * name that isn't known counts as "html", so there is a look for any input.
 */
import type { IconName } from "../../ui/theme/icons";

export type ArtifactType = "html" | "code" | "svg" | "markdown" | "chart";

const types: Readonly<Record<string, ArtifactType>> = {
  json: "code",
  svg: "svg",
  markdown: "markdown",
  mermaid: "chart",
  plantuml: "chart",
};

/** What kind of thing an artifact is, by what its block calls it. */
export function artifactTypeOf(type = ""): ArtifactType {
  if (type.startsWith("code.")) return "code";
  // Looks at own keys only: "constructor" would otherwise find what each object inherits, and not
  // a kind.
  return Object.hasOwn(types, type) ? types[type]! : "html";
}

export const artifactLooks: Readonly<Record<ArtifactType, { readonly icon: IconName; readonly colour: string }>> = {
  html: { icon: "v5/line/artifact_html", colour: "#fb8e60" },
  code: { icon: "v5/line/artifact_markdown", colour: "#20d2c8" },
  svg: { icon: "v5/line/artifact_svg", colour: "#2bc5f5" },
  markdown: { icon: "v5/line/artifact_markdown", colour: "#20d2c8" },
  chart: { icon: "v5/line/artifact_chart", colour: "#4c85f4" },
};
