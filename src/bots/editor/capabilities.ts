import type { BotRef, BotSkill } from "../../data/records/botParts";
import { withSkill } from "../../data/records/withSkill";
import { AppBotUid, SysSkillUidEnum } from "../../foundation/enumerations";
import type { PlainMessageKey } from "../../l10n/texts";
import type { IconName } from "../../ui/theme/icons";

/** Mind maps. The service has them among the user skills, all other capabilities among the system skills. */
export const mindMapSkillUid = "YoIBEcCH";

/** A skill that users can switch on and off. */
export interface Capability {
  readonly uid: SysSkillUidEnum | typeof mindMapSkillUid;
  readonly title: PlainMessageKey;
  readonly description: PlainMessageKey;
  readonly icon: IconName;
  /** The colours of the icon and of the square behind it. */
  readonly colors: readonly [string, string];
}

export const drawImage: Capability = {
  uid: SysSkillUidEnum.drawImage,
  title: "imageGeneration",
  description: "skillImageDescription",
  icon: "v3/line/gen_image",
  colors: ["var(--colorBrand)", "var(--colorPair_F0EBFF_4E4181)"],
};

const ofPersona: readonly Capability[] = [
  drawImage,
  {
    uid: SysSkillUidEnum.bookCalendar,
    title: "skillCalendar",
    description: "skillCalendarDescription",
    icon: "v5/line/book_calendar",
    colors: ["#66b65f", "#31cb2c1f"],
  },
  {
    uid: mindMapSkillUid,
    title: "skillMindMap",
    description: "skillMindMapDescription",
    icon: "v5/line/mind_map",
    colors: ["var(--colorPair_1E6FFF_3767EB)", "#1e6fff33"],
  },
  {
    uid: SysSkillUidEnum.artifacts,
    title: "artifactsCraft",
    description: "artifactsExplanation",
    icon: "v5/line/artifacts",
    colors: ["#ffab00", "#ffab0033"],
  },
];

export function capabilitiesOf(botUid: string | undefined): readonly Capability[] {
  return botUid === AppBotUid.persona ? ofPersona : [drawImage];
}

/** All skills of a bot, also those that users can't switch. */
interface Skills {
  readonly sysSkillList?: readonly BotSkill[] | undefined;
  readonly userSkillList?: readonly BotRef[] | undefined;
}

export function hasCapability({ sysSkillList = [], userSkillList = [] }: Skills, { uid }: Pick<Capability, "uid">) {
  if (uid === mindMapSkillUid) return userSkillList.some((skill) => skill.uid === uid);
  return sysSkillList.some((skill) => skill.uid === uid && skill.enable === true);
}

/** The capabilities that the user has switched, and whether each is on now. */
export type SwitchedCapabilities = { readonly [Uid in Capability["uid"]]?: boolean };

/** Returns the skills with these capabilities switched. All other skills stay as they are. */
export function withCapabilities<S extends Skills>(skills: S, switched: SwitchedCapabilities = {}): S {
  let changed = skills;
  for (const [uid, on] of Object.entries(switched) as [Capability["uid"], boolean][]) {
    if (hasCapability(changed, { uid }) !== on) changed = { ...changed, ...switchedList(changed, uid, on) };
  }
  return changed;
}

function switchedList({ sysSkillList = [], userSkillList = [] }: Skills, uid: Capability["uid"], on: boolean): Skills {
  if (uid !== mindMapSkillUid) return { sysSkillList: withSkill(sysSkillList, uid, on) };
  return { userSkillList: on ? [...userSkillList, { uid }] : userSkillList.filter((skill) => skill.uid !== uid) };
}
