import { BotToolData } from "../data/records/botParts";
import { SysSkillUidEnum } from "../foundation/enumerations";

/** The tools that one request may use: the bot's own, and the web search only if it is on. */
export function buildChatToolData(webSearch: boolean, tools: BotToolData = {}): unknown {
  const { knowledgeList, scheduleTaskList, usageModule, useModel, userSkillList } = tools;
  const uid = SysSkillUidEnum.webAccess;
  const sysSkillList = (tools.sysSkillList ?? []).filter((skill) => skill.uid !== uid);
  if (webSearch) sysSkillList.push({ enable: true, forceEnable: false, uid });
  return BotToolData.write({ knowledgeList, scheduleTaskList, sysSkillList, usageModule, useModel, userSkillList });
}
