/*
 * Builds the tool list that stands in on a device with none stored. An inner helper fills in what
 * the entries share, and an entry that differs overrides it. The addresses are put together at
 * each call from the current `webBaseUrl()`.
 */
import { PopularToolTagEnum, type ToolEntry, type ToolListConfig } from "../data/records/config/ToolListConfig";
import { JumpTypeEnum } from "../foundation/enumerations";
import { webBaseUrl } from "../foundation/requests/hosts";

/** The small tools that the home page offers until the service has sent its own. */
export function defaultPopularTools(): ToolListConfig {
  // The dark icon's name follows from the light one unless it is given: "memo" yields `memo.png`
  // and `memo-dark.png`, while the bots entry names both.
  const tool = (key: string, title: string, jumpLink: string, icon: string, iconDark = `${icon}-dark`): ToolEntry => ({
    icon: `${webBaseUrl()}/assets/icon/${icon}.png`,
    iconDark: `${webBaseUrl()}/assets/icon/${iconDark}.png`,
    jumpLink,
    jumpType: JumpTypeEnum.inApp,
    key,
    tag: [PopularToolTagEnum.recommend],
    title,
  });
  // A full web address, unlike the app's own paths below, hence the other jump type.
  const humanizer = `${webBaseUrl()}/en/bypass-ai/ai-humanizer`;
  return {
    popularToolList: [
      { ...tool("humanize", "Humanize", humanizer, "humanize"), jumpType: JumpTypeEnum.innerBrowser },
      tool("ai_solver", "AI Solver", "/math_camera", "ai-solver"),
      tool("ai_search", "AI Search", "/discovery?from=other", "ai-search"),
      tool("memo", "Memo", "/memo_list", "memo"),
      tool("live_voice", "Live Voice", "/live_voice", "live-voice"),
      tool("voice_clone", "Live Voice", "/live_voice", "voice-clone"),
      tool("chat_pdf", "ChatPDF", "/chat_pdf", "chat-pdf"),
      tool("bots", "Bots", "/bot_explore", "tools/bots", "tools/botsDark"),
      tool("pic_this", "Pic-This", "/home/identify", "pic-this"),
      tool("interpreting", "Interpreting", "/voice_translate", "Interpreting"),
    ],
  };
}
