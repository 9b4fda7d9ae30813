import type { AgentStatusType } from "../../../../foundation/enumerations";
import type { PlainMessageKey } from "../../../../l10n/texts";
import type { IconName } from "../../../../ui/theme/icons";

export interface StepLook {
  readonly icon: IconName;
  /** A colour of the theme. */
  readonly colour: string;
  /** In place of what the service writes. */
  readonly text?: PlainMessageKey;
}

/** The steps that have a line of the app's own. `stepViews` has those that show more, or something else. */
export const stepLooks: Readonly<Partial<Record<AgentStatusType, StepLook>>> = {
  web_search: { icon: "v3/line/browser_planet", colour: "--colorBrand" },
  read_img: { icon: "v3/line/image", colour: "--colorPair_FFAB00_B07807", text: "imageReader" },
  reading_url: { icon: "v3/line/url_read_agent_status", colour: "--colorPair_1E6FFF_3767EB", text: "linkReader" },
  draw_img: { icon: "v3/line/gen_image", colour: "--colorBrand", text: "imageGeneration" },
  draw_img_result: { icon: "v3/line/gen_image", colour: "--colorBrand", text: "imageGeneration" },
  calendar: { icon: "v3/line/calendar_agent_status", colour: "--colorPair_3BBFFF_0F76BC" },
  search_memo: { icon: "v3/line/memo_agent_status", colour: "--colorBrand" },
  search_knowledge: { icon: "v3/fill/knownledge", colour: "--colorPair_00AA5B_278056" },
  skill: { icon: "v3/line/skill_agent_status", colour: "--colorBrand" },
  skill_debug: { icon: "v3/line/skill_debug", colour: "--colorBrand" },
};
