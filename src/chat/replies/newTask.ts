import { clientLocale } from "../../foundation/device/clientLocale";
import type { OpenEnumValue } from "../../foundation/record";
import { readSetting } from "../../foundation/storage/readSetting";

/** The kinds of requests for an answer in a chat: `chat` for compared answers, `chatWithCustomBot` for all others. */
export const GenerateCustomBotChatPromptCmdTaskType = {
  botChat: "bot_chat",
  chat: "chat",
  appsChatBot: "apps:chat_bot",
  sysChatBot: "sys_chat_bot",
  bot: "bot",
  chatWithCustomBot: "chat_with_custom_bot",
} as const;

export const GenTitlePromptCmdTaskType = { genTitle: "gen_title" } as const;

/** The languages in which the service writes. It gets any other one unchanged, too. */
export const GenerateCmdLocale = {
  en: "en",
  zhCN: "zh_CN",
  zhTW: "zh_TW",
  zhHK: "zh_HK",
  ar: "ar",
  ca: "ca",
  cs: "cs",
  da: "da",
  de: "de",
  el: "el",
  es: "es",
  fa: "fa",
  fi: "fi",
  fr: "fr",
  he: "he",
  hi: "hi",
  hr: "hr",
  hu: "hu",
  id: "id",
  it: "it",
  ja: "ja",
  ko: "ko",
  ms: "ms",
  nl: "nl",
  no: "no",
  pl: "pl",
  ptBR: "pt_BR",
  ptPT: "pt_PT",
  ro: "ro",
  ru: "ru",
  sk: "sk",
  sv: "sv",
  th: "th",
  tr: "tr",
  uk: "uk",
  vi: "vi",
  es419: "es_419",
} as const;

/** What everything that the service writes for the user is asked with. */
export function newTask(type: string) {
  return {
    task_uid: newTaskUid(),
    task_type: type,
    language: readSetting("currentRespondLanguage"),
    locale: clientLocale() as OpenEnumValue<typeof GenerateCmdLocale>,
  };
}

export function newTaskUid(): string {
  return `task:${crypto.randomUUID()}`;
}
