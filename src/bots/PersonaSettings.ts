import type { BotRef, BotSkill, BotToolData } from "../data/records/botParts";
import { type ChatBot, copyChatBot } from "../data/records/ChatBot";
import { deepEquals } from "../foundation/deepEquals";
import { SysSkillUidEnum } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { writeSetting } from "../foundation/storage/readSetting";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { getTessorConfig, saveTessorConfig, updateTessorSkillConfig } from "./botRequests";

/** What users can change about the persona. */
interface Changeable {
  /** The instruction that the persona follows. */
  readonly prompt: string;
  readonly sysSkillList: readonly BotSkill[];
  readonly userSkillList: readonly BotRef[];
}

/** Returns only what changes. It's called again, with the newer settings, when these have changed meanwhile. */
export type PersonaChange = (settings: Changeable) => Partial<Changeable>;

interface Settings {
  readonly prompt?: string | undefined;
  /** Skills and knowledge. Absent until the service has sent them. */
  readonly toolData?: BotToolData | undefined;
}

/**
 * The settings of the persona, the app's own assistant: the user's own instruction, skills and knowledge. The service
 * takes them only whole, so changes go one at a time, each made from its last answer. All of them show at once.
 */
export class PersonaSettings {
  readonly #ready: () => Promise<void>;
  readonly #persona: () => ChatBot;
  readonly #show: (persona: ChatBot) => void;
  /** The changes that the service hasn't accepted yet. They show already. */
  #changes: readonly PersonaChange[] = [];
  #told: Settings = {};
  #turn: Promise<unknown> = Promise.resolve();
  /** Answers to requests from before this time may not know of the last change. Infinite while one is being sent. */
  #settledAt = Number.NEGATIVE_INFINITY;

  /** `persona` returns the persona as the device knows it: with the stored settings once `ready` has resolved. */
  constructor(ready: () => Promise<void>, persona: () => ChatBot, show: (persona: ChatBot) => void) {
    this.#ready = ready;
    this.#persona = persona;
    this.#show = show;
  }

  /** Loads the settings. Returns whether the service has sent them. */
  async refresh(showsToast = false): Promise<boolean> {
    const askedAt = performance.now();
    const reply = await getTessorConfig();
    if (commonHandleRespError(reply, showsToast)) return false;
    const { tessorGpt4Prompt, tessorKnowledgeList, tessorSysSkillList, tessorUserSkillList } = reply.data;
    if (askedAt <= this.#settledAt) return true;
    this.#take({
      prompt: tessorGpt4Prompt ?? this.#latest.prompt,
      toolData: {
        knowledgeList: tessorKnowledgeList,
        sysSkillList: tessorSysSkillList,
        userSkillList: tessorUserSkillList,
      },
    });
    return true;
  }

  /** Returns whether the service has accepted the change. If not, it's undone, and the user is told. */
  async change(change: PersonaChange): Promise<boolean> {
    await this.#ready();
    const told = this.#latest;
    const isFirst = this.#changes.length === 0;
    this.#changes = [...this.#changes, change];
    this.#take(told);
    const sent = this.#turn.then(() => this.#send(change, isFirst));
    this.#turn = sent;
    return sent;
  }

  /** The settings as the service has them. While no change is under way, that's what the persona shows. */
  get #latest(): Settings {
    const { prompt, toolData } = this.#changes.length ? this.#told : this.#persona();
    return { prompt, toolData };
  }

  async #send(change: PersonaChange, isFirst: boolean): Promise<boolean> {
    // Without being read anew, the settings would go out without what another device has changed about them.
    const isRead = (!isFirst && this.#told.toolData !== undefined) || (await this.refresh(true));
    const saved = isRead ? await this.#save(change) : undefined;
    const told = saved ?? this.#told;
    this.#changes = this.#changes.filter((other) => other !== change);
    this.#take(told);
    return saved !== undefined;
  }

  async #save(change: PersonaChange): Promise<Settings | undefined> {
    const changed = withChange(this.#told, change);
    if (deepEquals(changed, this.#told)) return changed;
    this.#settledAt = Number.POSITIVE_INFINITY;
    const saved = await send(changed, this.#told);
    this.#settledAt = performance.now();
    return saved;
  }

  #take(told: Settings): void {
    this.#told = told;
    const { prompt, toolData } = told.toolData ? this.#changes.reduce(withChange, told) : told;
    this.#show(copyChatBot(this.#persona(), { prompt, toolData }));
    if (!toolData) return;
    const isEnabled = (skill: SysSkillUidEnum) => toolData.sysSkillList?.find(({ uid }) => uid === skill)?.enable;
    logInfo("setting", `set enableLearnFromChat: ${isEnabled(SysSkillUidEnum.memory) ?? false}`);
    void writeSetting("chatEnableLearnFromChat", isEnabled(SysSkillUidEnum.memory) ?? false);
    logInfo("setting", `set enableCustomInstruction: ${isEnabled(SysSkillUidEnum.useCustomMemory) ?? false}`);
    void writeSetting("chatEnableCustomInstruction", isEnabled(SysSkillUidEnum.useCustomMemory) ?? false);
  }
}

function withChange(settings: Settings, change: PersonaChange): Settings {
  const { sysSkillList = [], userSkillList = [] } = settings.toolData ?? {};
  const { prompt, ...skills } = change({ prompt: settings.prompt ?? "", sysSkillList, userSkillList });
  return { prompt: prompt ?? settings.prompt, toolData: { ...settings.toolData, ...skills } };
}

/** Returns the settings that the service has afterwards, or undefined if it refuses. */
async function send({ prompt = "", toolData = {} }: Settings, told: Settings): Promise<Settings | undefined> {
  const { sysSkillList = [], userSkillList = [] } = toolData;
  if (prompt === (told.prompt ?? "") && deepEquals(userSkillList, told.toolData?.userSkillList ?? [])) {
    const reply = await updateTessorSkillConfig({ sysSkillList });
    if (commonHandleRespError(reply)) return undefined;
    return { prompt, toolData: { ...toolData, ...reply.data } };
  }
  const reply = await saveTessorConfig({
    tessorGpt3Prompt: prompt,
    tessorGpt4Prompt: prompt,
    tessorSysSkillList: sysSkillList,
    tessorUserSkillList: userSkillList,
  });
  if (commonHandleRespError(reply)) return undefined;
  const { tessorSysSkillList = sysSkillList, tessorUserSkillList = userSkillList } = reply.data;
  return {
    prompt: reply.data.tessorGpt4Prompt ?? prompt,
    toolData: { ...toolData, sysSkillList: tessorSysSkillList, userSkillList: tessorUserSkillList },
  };
}
