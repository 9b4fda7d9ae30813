/*
 * Reads and saves what each user has set for the built-in persona. The settings are stored whole
 * under the user's uid, so a call that changes one part must fetch the rest with personaOf before
 * it calls keep. The two calls for the whole configuration answer through config, which puts the
 * stored names into those that the client uses.
 */
import type { Calls, LocalService } from "../Call";
import { envelope } from "../envelope";
import { type Fields, objects, text } from "../fields";
import type { User } from "../State";
import { signedInUser } from "../sessions";

/** What a user has given the built-in persona. */
interface PersonaSettings {
  readonly prompt: string;
  readonly skills: readonly Fields[];
  readonly userSkills: readonly Fields[];
}

const firstSkills = ["web_access", "url_reading", "memory", "use_custom_memory", "draw_image"];
/**
 * All users without saved settings share this one object, so nothing may change it in place.
 */
const first: PersonaSettings = {
  prompt: "",
  skills: firstSkills.map((uid) => ({ uid, enable: true, allow_user_modify: true })),
  userSkills: [{ uid: "meeting-minutes" }],
};

export function personaOf({ state }: LocalService, user: User): PersonaSettings {
  return state.table<PersonaSettings>("personas").get(user.uid) ?? first;
}

function keep({ state }: LocalService, user: User, settings: PersonaSettings) {
  return state.table<PersonaSettings>("personas").set(user.uid, settings);
}

function config({ prompt, skills, userSkills }: PersonaSettings) {
  return {
    tessor_gpt4_prompt: prompt,
    tessor_sys_skill_list: skills,
    tessor_user_skill_list: userSkills,
    tessor_knowledge_list: [{ uid: "house-rules" }],
  };
}

/** Lists that are sent replace the old ones whole. */
export const personaCalls: Calls = {
  "POST /user_client_config/get_tessor_config": (call) => envelope(config(personaOf(call.service, signedInUser(call)))),

  "POST /user_client_config/save_tessor_config": (call) => {
    const { service, body } = call;
    const settings = {
      prompt: text(body, "tessor_gpt4_prompt"),
      skills: objects(body, "tessor_sys_skill_list"),
      userSkills: objects(body, "tessor_user_skill_list"),
    };
    return envelope(config(keep(service, signedInUser(call), settings)));
  },

  "POST /user_client_config/update_tessor_skill_config": (call) => {
    const user = signedInUser(call);
    const skills = objects(call.body, "sys_skill_list");
    // Without the spread the prompt and userSkills would be lost. On a user's first change it
    // stores those of first along with the new skills.
    keep(call.service, user, { ...personaOf(call.service, user), skills });
    return envelope({ sys_skill_list: skills });
  },
};
