import { BotToolData } from "../../data/records/botParts";
import { KnowledgeSourceKey } from "../../data/records/KnowledgeSource";
import { SysSkillUidEnum } from "../../foundation/enumerations";
import type { ReplyOptions } from "./ReplyOptions";

/** The tools that one request may use: the bot's own, and those that the question asks for. */
export function buildChatToolData(tools: BotToolData = {}, { webSearch, knowledgeSource }: ReplyOptions): unknown {
  const { knowledgeList, scheduleTaskList, usageModule, useModel, userSkillList } = tools;
  const sysSkillList = (tools.sysSkillList ?? []).filter(({ uid }) => uid !== SysSkillUidEnum.webAccess);
  const add = (uid: SysSkillUidEnum, forceEnable = false) => sysSkillList.push({ enable: true, forceEnable, uid });
  if (webSearch === "on" || webSearch === "forced") add(SysSkillUidEnum.webAccess, webSearch === "forced");
  if (knowledgeSource === KnowledgeSourceKey.myMemo) add(SysSkillUidEnum.chatWithMemo);
  return BotToolData.write({ knowledgeList, scheduleTaskList, sysSkillList, usageModule, useModel, userSkillList });
}
