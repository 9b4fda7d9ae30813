import { BotToolData } from "../../data/records/botParts";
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
  const makesArtifacts = skill === SkillCardType.artifacts;
  const isOwn = (uid: unknown) =>
    uid !== SysSkillUidEnum.webAccess && !(makesArtifacts && uid === SysSkillUidEnum.artifacts);
  const sysSkillList = (tools?.sysSkillList ?? []).filter(({ uid }) => isOwn(uid));
  const add = (uid: SysSkillUidEnum, forceEnable = false) => sysSkillList.push({ enable: true, forceEnable, uid });
  if (webSearch === "on" || webSearch === "forced") add(SysSkillUidEnum.webAccess, webSearch === "forced");
  if (knowledgeSource === KnowledgeSourceKey.myMemo) add(SysSkillUidEnum.chatWithMemo);
  if (makesArtifacts) add(SysSkillUidEnum.artifacts, true);
  return BotToolData.write({ ...requestedTools(tools), sysSkillList });
}
