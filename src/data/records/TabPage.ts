import { TabPageTranslationStatus } from "../../foundation/enumerations";
import { closedEnum, flag, optional, type RecordOf, record, text, withDefault } from "../../foundation/record";

/** One page in the history of a browser tab. */
export const TabPage = record(
  "TabPage",
  {
    originUrl: text,
    url: text,
    /** The page that led there, if one did. */
    ledBy: optional(text),
    title: optional(text),
    iconUrl: optional(text),
    translationStatus: withDefault(
      closedEnum(TabPageTranslationStatus, TabPageTranslationStatus.none),
      TabPageTranslationStatus.none,
    ),
    /** The conversation of the page's summary. */
    conversationId: optional(text),
    summarized: flag,
  },
  { emptyFields: "null" },
);
export type TabPage = RecordOf<typeof TabPage>;
