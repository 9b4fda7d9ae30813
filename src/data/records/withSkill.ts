import type { SysSkillUidEnum } from "../../foundation/enumerations";
import type { BotSkill } from "./botParts";

/** The skills with one of them switched. All else about it stays. */
export function withSkill(skills: readonly BotSkill[], uid: SysSkillUidEnum, enable: boolean): readonly BotSkill[] {
  const others = skills.filter((skill) => skill.uid !== uid);
  return [...others, { ...skills.find((skill) => skill.uid === uid), uid, enable }];
}
