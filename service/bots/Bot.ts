import { pictureAddress } from "../drawings/pictures";
import type { Fields } from "../fields";
import type { User } from "../State";
import type { LocalBot } from "./localBots";

/** Who may use a bot. */
export type Access = "only_me" | "access_by_link" | "every_one";

/** What a bot's maker writes and chooses, in the wire's words. What is missing was left out. */
export interface BotFields {
  readonly name: string;
  readonly prompt?: string | undefined;
  readonly description?: string | undefined;
  readonly welcome_message?: string | undefined;
  readonly enable_example?: boolean | undefined;
  readonly example_list?: readonly Fields[] | undefined;
  readonly logo_url?: string | undefined;
  readonly tool_data?: Fields | undefined;
  readonly voice?: string | undefined;
  readonly voice_name?: string | undefined;
}

/** A bot as one user has it. */
export interface Bot {
  readonly uid: string;
  readonly fields: BotFields;
  /** The subgroup of the catalogue in which it stands. */
  readonly group: string;
  readonly creator: string;
  readonly chats: number;
  readonly owner?: User;
  readonly access: Access;
  readonly changedAt: string;
}

export const releasedAt = "2025-01-15T09:00:00.000Z";

/** The fields of a bot that comes with the service. */
export function fieldsOf(
  appOrigin: string,
  { name, description, welcome, examples }: Omit<LocalBot, "creator">,
): BotFields {
  return {
    name,
    description,
    logo_url: pictureAddress(appOrigin, name),
    welcome_message: welcome,
    enable_example: true,
    example_list: examples.map((example) => ({ label: example, content: example })),
    tool_data: { sys_skill_list: [{ uid: "web_access", enable: true, allow_user_modify: true }] },
  };
}

export function botConfig(canCompare = false) {
  return {
    home_view_options: { welcome_msg_stream_time: 2 },
    model_options: { usage_module: "custom_bot", allow_gpt4: true },
    ui_options: {
      allow_at: true,
      allow_chat_file: true,
      allow_chat_image: true,
      allow_chat_pdf: true,
      allow_compare: canCompare,
      allow_share_chat: true,
      allow_voice_response: true,
    },
  };
}
