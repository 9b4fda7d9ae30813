/*
 * Tells the app which models, knowledge sources and offers there are. A request names the
 * configurations it wants; all of them are put together for it, and the known ones among the names
 * are returned. What a test sets in ConfigScript is laid over the usual ones and is read anew for
 * each request.
 */
import type { Calls, LocalService } from "../Call";
import { pictureAddress } from "../drawings/pictures";
import { sourceIconAddress } from "../drawings/sourceIcons";
import { envelope } from "../envelope";
import { texts } from "../fields";
import { galleryConfigurations } from "../gallery/galleryConfig";
import { imageConfigurations } from "../images/imageConfig";
import { homeOffers } from "../pages/homeOffers";
import { VideoScript } from "../videos/VideoScript";
import { videoConfigurations } from "../videos/videoConfig";
import { ConfigScript } from "./ConfigScript";

/**
 * The order matters: configurations unpacks the six by position for its groups. A model's level
 * decides about its tag, but not about its group.
 */
const models = [
  {
    key: "swift",
    name: "Tessor Swift",
    description: "Quick answers to everyday questions",
    level: "basic",
    recommend: true,
  },
  { key: "pocket", name: "Tessor Pocket", description: "Small and quick, but without any tools", level: "basic" },
  { key: "gpt_4o", name: "Tessor Strong", description: "Knows most, and uses every tool", level: "advanced" },
  { key: "sage", name: "Tessor Sage", description: "Careful answers to hard questions", level: "advanced" },
  { key: "scholar", name: "Tessor Scholar", description: "Thinks before it answers", level: "advanced" },
  { key: "judge", name: "Tessor Judge", description: "Weighs both sides before it answers", level: "advanced" },
];

/**
 * Several sources share one skill, so the key tells them apart and also chooses the icon.
 */
const knowledgeSources = [
  { key: "web", name: "Web", description: "Pages from the whole web", skill_uid: "web_access" },
  { key: "news", name: "News", description: "What happened lately", skill_uid: "web_access" },
  { key: "academic", name: "Academic", description: "Papers and journals", skill_uid: "web_access" },
  { key: "developer", name: "Developer", description: "Manuals and code", skill_uid: "web_access" },
  { key: "my_memo", name: "My notes", description: "What you wrote down", skill_uid: "chat_with_memo" },
];

/** The configurations by their names in the reply. One that the service doesn't have is left out. */
function configurations({ appOrigin, control }: LocalService): Readonly<Record<string, unknown>> {
  // The short name drops the common beginning: "Tessor Swift" becomes "Swift". Only pocket goes
  // without tools and images. An undefined tag disappears when the reply is written as JSON.
  const modelInfos = models.map((model) => ({
    ...model,
    short_name: model.name.replace("Tessor ", ""),
    icon_url: pictureAddress(appOrigin, model.name),
    capabilities: model.key === "pocket" ? ["memory"] : ["tools", "tool_choice", "memory", "read_image"],
    tag: model.level === "basic" ? "in-house" : undefined,
    usage_module: "basic_query",
    use_model: model.key,
  }));
  // Names are given by position, so a model added or moved in the list above has to be added or
  // moved here too.
  const [swift, pocket, strong, sage, scholar, judge] = modelInfos;
  // Later entries replace earlier ones of the same name, so ConfigScript has to stay last for
  // tests to override anything. The groups for custom bots hold bare keys, while those for Tessor
  // hold whole models.
  return {
    all_model_list: modelInfos,
    tessor_model_list_v2: { basic: [swift, pocket], advance: [strong, sage], inference: [scholar, judge] },
    custom_bot_model_list_v2: { basic: ["swift"], advance: ["sage"], inference: ["scholar"] },
    tessor_knowledge_source_list: knowledgeSources.map((source) => ({
      ...source,
      icon_url: sourceIconAddress(appOrigin, source.key),
      select_icon_url: sourceIconAddress(appOrigin, source.key),
    })),
    ...homeOffers(appOrigin),
    ...imageConfigurations(appOrigin),
    ...galleryConfigurations(appOrigin),
    ...videoConfigurations(appOrigin, control.of(VideoScript)),
    ...control.of(ConfigScript).configurations,
  };
}

export const configCalls: Calls = {
  "POST /app_config/get_app_configs": ({ service, body }) => {
    // Built for each request, so that a change to the scripts shows in the next reply.
    const known = configurations(service);
    // One has another name in the question than in the reply.
    const keys = texts(body, "config_names").map((name) => (name === "popular_bots_list" ? "popular_bot_list" : name));
    // Names are compared after the renaming, so a request for popular_bots_list is answered under
    // popular_bot_list. Unknown names are dropped without an error.
    const names = keys.filter((key) => key in known);
    return envelope(Object.fromEntries(names.map((name) => [name, known[name]])));
  },
};
