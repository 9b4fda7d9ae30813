/*
 * Builds the data for the home page: banners, tools, some bots and a row of cards. Four small
 * builders inside the function turn short argument lists into the reply's objects, and they close
 * over appOrigin to write full addresses for icons and to ask for pictures. Everything but the
 * bots is written out here, so a new offer is one more builder call in the right list.
 */
import { localBots } from "../bots/localBots";
import { offerPictures } from "../drawings/offerPictures";

/** What the home page offers beside the chat, by the names in the reply. */
export function homeOffers(appOrigin: string): Readonly<Record<string, unknown>> {
  // The text doubles as the key, so two banners with the same text in one list would share a key.
  // Fields written after the spread win over picture fields of the same name.
  const banner = (text: string, hue: number, link: string, jumpType: string, button: string) => ({
    text,
    ...offerPictures(appOrigin, "banner", hue),
    button_wording: button,
    jump_link: link,
    jump_type: jumpType,
    key: text,
  });
  // A tile is a banner with other pictures: the second spread overwrites picture fields of the
  // same names. about[1] is the hue, so moving banner's parameters around would break this line.
  const tile = (...about: Parameters<typeof banner>) => ({
    ...banner(...about),
    ...offerPictures(appOrigin, "tile", about[1]),
  });
  // The key stands apart from the title, so a title can be reworded without changing it. Each icon
  // name needs two files: "ai-solver" leads to ai-solver.png and ai-solver-dark.png.
  const tool = (key: string, title: string, icon: string, link: string, jumpType = "in_app") => ({
    key,
    title,
    icon: `${appOrigin}/assets/icon/${icon}.png`,
    icon_dark: `${appOrigin}/assets/icon/${icon}-dark.png`,
    jump_link: link,
    jump_type: jumpType,
    tag: ["recommend"],
  });
  // Here the title is the key, so rewording a card also changes its key.
  const card = (title: string, content: string, icon: string, hue: number, link: string, jumpType = "in_app") => ({
    title,
    content,
    title_color: "#20262E",
    title_color_dark: "#FFFFFF",
    content_color: "#545C66",
    content_color_dark: "#DFE1E2",
    ...offerPictures(appOrigin, `card/${icon}`, hue),
    jump_link: link,
    jump_type: jumpType,
    key: title,
  });
  // Links that start with a slash go with "in_app" and full addresses with "inner_browser"; a new
  // entry should keep that pairing. The bots are the first seven of localBots, so the order there
  // decides which ones appear.
  return {
    banners: {
      operation_ad: [
        banner("One question, several bots", 250, "/bot_explore", "in_app", "Explore bots"),
        banner("Talk about a document", 200, "/chat_pdf", "in_app", "Choose a file"),
        banner("Your chats stay yours", 20, `${appOrigin}/privacy`, "inner_browser", "Read"),
      ],
      discover_ad: [
        tile("Bots for every day", 160, "/bot_explore", "in_app", "Look around"),
        tile("Texts like yours", 320, `${appOrigin}/en/bypass-ai/ai-humanizer`, "inner_browser", "Try it"),
      ],
    },
    tool_list: {
      popular_tool_list: [
        tool("humanize", "Humanize", "humanize", `${appOrigin}/en/bypass-ai/ai-humanizer`, "inner_browser"),
        tool("ai_solver", "AI Solver", "ai-solver", "/math_camera"),
        tool("artifacts", "Artifacts", "artifacts", "/craft_artifact"),
        tool("chat_pdf", "ChatPDF", "chat-pdf", "/chat_pdf"),
        tool("make_it_more", "Make it more", "make-it-more", "/make_it_more"),
        tool("live_voice", "Live Voice", "live-voice", "/live_voice"),
        tool("bots", "Bots", "bots", "/bot_explore"),
        tool("image", "AI Image", "image", "/ai_image"),
        tool("realtime_image", "Draw live", "realtime-image", "/real_time_generate_image"),
        tool("pic_this", "Pic-This", "pic-this", "/home/identify"),
        tool("ai_mind_map", "Mind Map", "mind-map", "/mind-map"),
        tool("line_drawing", "Photo to lines", "line-drawing", "/image_with_template?template=lineart"),
        tool("memo", "Memo", "memo", "/memo_list"),
        tool("interpreting", "Interpreting", "Interpreting", "/voice_translate"),
        tool("ai_search", "AI Search", "ai-search", "/discovery?from=other"),
        tool("youtube_summary", "YouTube Summary", "youtube-mobile-icon", "/youtube_summary"),
        tool("web_summary", "Summarize a page", "web-summary", "/discovery?from=web-summary"),
        tool("web_chat", "Chat about a page", "web-chat", "/discovery?from=web-chat"),
      ],
    },
    popular_bot_list: localBots.slice(0, 7).map(({ uid }) => uid),
    discover_recommend_list: [
      card("Ask several bots", "Compare what they say", "messages-square", 250, "/bot_explore"),
      card("Your own bots", "All in one place", "bot", 130, "/my_bot_list"),
      card("Make a bot", "A name is enough", "wand-sparkles", 300, "/create_bot"),
      card("Chat with a PDF", "Get to the point", "file-text", 200, "/chat_pdf"),
      card("Just talk", "And hear the answer", "audio-lines", 340, "/live_voice"),
      card("How we handle data", "In plain words", "shield-check", 30, `${appOrigin}/privacy`, "inner_browser"),
    ],
  };
}
