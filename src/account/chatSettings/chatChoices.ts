/*
 * Pairs the values of two chat settings with the keys of their names, for the choice pages and the
 * overview of settings.
 */
import type { SettingValue } from "../../foundation/storage/settings";
import type { PlainMessageKey } from "../../l10n/texts";

/**
 * A value without a name doesn't compile.
 */
type Choices<Value extends string> = Readonly<Record<Value, PlainMessageKey>>;

// In the order in which they are offered.

export const fontSizes: Choices<SettingValue<"chatFontSize">> = {
  normal: "fontSizeNormal",
  large: "fontSizeLarge",
};

export const scrollModes: Choices<SettingValue<"chatScrollSetting">> = {
  always2Bottom: "scrollToBottom",
  newPage: "scrollNewPage",
};
