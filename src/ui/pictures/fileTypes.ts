/*
 * Chooses the label, icon and colour of a file by its extension. All three exported functions go
 * through one lookup, so an extension that is missing or not in the table gets the same fallback
 * look in each.
 */
import type { IconName } from "../theme/icons";

interface FileLook {
  readonly label: string;
  readonly icon: IconName;
  /**
   * The name of a CSS variable; fileTypeColour wraps it in var().
   */
  readonly colour: string;
}

const sheet = { label: "Spreadsheet", colour: "--colorPair_00AA5B_278056" };
const letter = { icon: "v3/file/doc", colour: "--colorPair_2A5699_2A5699" } as const;

/**
 * Keys must be in lower case, as lookOf lowers the extension before it looks.
 */
const looks: Readonly<Record<string, FileLook>> = {
  pdf: { label: "PDF", icon: "v3/file/pdf", colour: "--colorPair_FF4747_8E2827" },
  doc: { label: "Doc", ...letter },
  docx: { label: "Docx", ...letter },
  xls: { icon: "v3/file/excel", ...sheet },
  xlsx: { icon: "v3/file/excel", ...sheet },
  csv: { icon: "v3/file/csv", ...sheet },
  txt: { label: "Text", icon: "v3/file/txt", colour: "--colorPair_3BBFFF_0F76BC" },
  md: { label: "Code", icon: "v3/file/markdown", colour: "--colorPair_FF5E2F_A23D12" },
};

const unknown: FileLook = { label: "Unknown", icon: "v3/file/file", colour: "--colorPair_1E6FFF_3767EB" };

function lookOf(extension: string): FileLook {
  const known = extension.toLowerCase();
  // Asking for own keys only keeps an extension such as "constructor" from finding what each
  // object inherits.
  return Object.hasOwn(looks, known) ? looks[known]! : unknown;
}

/** What kind of file it is, for its second line. */
export function fileTypeLabel(extension = ""): string {
  return lookOf(extension).label;
}

/** A colour of the theme, for a fill with a white drawing on it. */
export function fileTypeColour(extension = ""): string {
  return `var(${lookOf(extension).colour})`;
}

export function fileTypeIcon(extension = ""): IconName {
  return lookOf(extension).icon;
}
