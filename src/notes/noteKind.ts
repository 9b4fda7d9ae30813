/*
 * Chooses the icon and the label of a note from its description. Quick actions are told apart by a
 * name in their meta, the other types by a fixed table. What isn't known still gets the plain note
 * icon, so the list can draw any type that the service sends.
 */
import type { NoteDescriptionCo } from "../data/records/NoteDescriptionCo";
import { isObject } from "../foundation/record";
import type { PlainMessageKey, TextLookup } from "../l10n/texts";
import type { IconName } from "../ui/theme/icons";

/**
 * The labels are keys and not words; noteKind looks them up at each call with the lookup it is
 * given.
 */
const kinds: Readonly<Record<string, readonly [icon: IconName, label: PlainMessageKey]>> = {
  common: ["v3/line/note", "note"],
  searchEnhance: ["v3/line/search", "aiSearch"],
  readingSummary: ["v3/line/book", "reading"],
  pdfReading: ["v3/line/pdf", "filePdf"],
  videoSummary: ["v3/line/play_border", "video"],
  imageSummary: ["v3/line/image", "imageFile"],
  mark: ["v3/line/highlight", "highlight"],
  chat: ["v3/line/stroke_tessor", "chat"],
  translate: ["v3/line/translation", "translate"],
};

/** By the names that the service gives them. */
const quickActions: Readonly<Record<string, IconName>> = {
  Summarize: "v3/line/summary",
  "Explain this": "v3/line/expand",
  "Answer this question": "v3/line/answer",
  Grammar: "v3/line/grammar",
  Rewrite: "v3/line/edit_shorten",
};

interface NoteKind {
  readonly icon: IconName;
  readonly label: string;
}

/** What kind of note it is, as the list shows it. */
export function noteKind({ type, meta }: NoteDescriptionCo, text: TextLookup): NoteKind {
  // The meta is checked to be an object before the name is read from it; otherwise there is no
  // action.
  const action = type === "quickAction" && isObject(meta) ? meta.quick_action_name : undefined;
  // The service's name is shown untranslated. "Grammar" gets its own icon, while a name missing
  // from the table keeps its words and gets the note icon.
  if (typeof action === "string") return { icon: quickActions[action] ?? "v3/line/note", label: action };
  // Reached when the name is missing or isn't a string.
  if (type === "quickAction") return { icon: "v3/line/search", label: "" };
  if (type === "twitter") return { icon: "v3/line/x", label: "Twitter" };
  // An unknown type leaves both undefined, which the next line turns into the note icon and an
  // empty label.
  const [icon, label] = kinds[type] ?? [];
  return { icon: icon ?? "v3/line/note", label: label ? text(label) : "" };
}
