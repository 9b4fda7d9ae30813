/*
 * Merges a bot's own tools with the skills that a single question asks for, and writes them in the
 * form the request needs. The merged list is a new array, so the bot's stored one stays as it is.
 */
import { type BotSkill, BotToolData } from "../../data/records/botParts";
import { KnowledgeSourceKey } from "../../data/records/KnowledgeSource";
import { SkillCardType, SysSkillUidEnum } from "../../foundation/enumerations";
import type { ReplyOptions } from "./ReplyOptions";

/** What a request names of a bot's tools. */
export function requestedTools(tools: BotToolData = {}): BotToolData {
  const { knowledgeList, scheduleTaskList, sysSkillList, usageModule, useModel, userSkillList } = tools;
  return { knowledgeList, scheduleTaskList, sysSkillList, usageModule, useModel, userSkillList };
}

/** The tools that one request may use: the bot's own, and those that the question asks for. */
export function buildChatToolData(
  tools: BotToolData | undefined,
  { webSearch, knowledgeSource, skill }: ReplyOptions,
): unknown {
  const { webAccess, chatWithMemo, artifacts } = SysSkillUidEnum;
  const asked: BotSkill[] = [];
  const ask = (uid: SysSkillUidEnum, forceEnable = false) => asked.push({ enable: true, forceEnable, uid });
  if (webSearch === "on" || webSearch === "forced") ask(webAccess, webSearch === "forced");
  if (knowledgeSource === KnowledgeSourceKey.myMemo) ask(chatWithMemo);
  if (skill === SkillCardType.artifacts) ask(artifacts, true);
  // The bot's own web access is dropped in any case, since the option alone decides. With own
  // skills draw_image and web_access and the search "on", draw_image stays and one unforced
  // web_access follows.
  const isOwn = ({ uid }: BotSkill) => uid !== webAccess && !asked.some((each) => each.uid === uid);
  const sysSkillList = [...(tools?.sysSkillList ?? []).filter(isOwn), ...asked];
  // The merged list has to come after the spread, or the bot's own would overwrite it.
  return BotToolData.write({ ...requestedTools(tools), sysSkillList });
}
