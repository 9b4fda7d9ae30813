/*
 * Checks which knowledge source and system skills end up in a chat request for different reply
 * options. Each row goes through the whole request builder with the same bot skills, so it also
 * covers how the bot's own list and the asked skills are merged.
 */
import { beforeEach, expect, test } from "vitest";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { registerFakeServices } from "../../foundation/fakeServices";
import { newMessage } from "../newMessage";
import { buildChatRequest } from "./buildChatRequest";
import type { ReplyOptions } from "./ReplyOptions";

beforeEach(() => void registerFakeServices());

const searchesNotes = { uid: "chat_with_memo" };
const ownSkills = [{ uid: "draw_image" }, { uid: "web_access" }, searchesNotes];
const added = (uid: string, force = false) => ({ enable: true, force_enable: force, uid });

// The bot's own web_access is missing from every expected list, even with the search off: only the
// option decides about it. In the my_memo row the bot's plain chat_with_memo gives way to the
// requested entry, so it appears once, and no source is named.
test.each<[options: ReplyOptions, source: string | undefined, skills: object[]]>([
  [{ webSearch: "off" }, undefined, [searchesNotes]],
  [{ webSearch: "on", knowledgeSource: "news" }, "news", [searchesNotes, added("web_access")]],
  [{ webSearch: "forced" }, undefined, [searchesNotes, added("web_access", true)]],
  [{ webSearch: "on", knowledgeSource: "my_memo" }, undefined, [added("web_access"), added("chat_with_memo")]],
  [{ skill: "artifacts" }, undefined, [searchesNotes, added("artifacts", true)]],
])("%j asks for its source and for each skill once, and leaves the bot's own alone", (options, source, skills) => {
  const question = newMessage({ itemType: "question", data: { type: "text", content: "Hi" } });
  const tools = { sysSkillList: ownSkills };
  const turn = { question, unknown: [question], ...options };
  const { request } = buildChatRequest({ id: "c", botUid: "tessor" } as ConversationEntity, turn, tools);
  // The round trip through JSON drops undefined fields, so the comparison sees what would really
  // be sent.
  const { data, tool_data } = JSON.parse(JSON.stringify(request));
  expect([data.knowledge_source, tool_data.sys_skill_list]).toEqual([source, [{ uid: "draw_image" }, ...skills]]);
  expect(tools.sysSkillList).toBe(ownSkills);
});
