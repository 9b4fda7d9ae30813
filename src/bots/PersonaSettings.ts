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
  /** The instruction that it follows. */
  readonly prompt: string;
  readonly sysSkillList: readonly BotSkill[];
  readonly userSkillList: readonly BotRef[];
}

/** Returns what becomes different. It is called again when the settings have changed meanwhile. */
export type PersonaChange = (settings: Changeable) => Partial<Changeable>;

interface Settings {
  readonly prompt?: string | undefined;
  /** Absent until the service has told what it has. */
  readonly toolData?: BotToolData | undefined;
}

/**
 * The persona is no bot of the service: its instruction, skills and knowledge are the user's own. The service takes them
 * whole, so one change goes after the other, and each is made from the service's last answer. They show at once.
 */
export class PersonaSettings {
  readonly #ready: () => Promise<void>;
  readonly #persona: () => ChatBot;
  readonly #show: (persona: ChatBot) => void;
  /** Those under way, and what they will change. */
  #changes: readonly PersonaChange[] = [];
  #told: Settings = {};
  #turn: Promise<unknown> = Promise.resolve();
  /** An answer to what was asked before this time may not know of the last change. */
  #settledAt = Number.NEGATIVE_INFINITY;

  /** `persona` gives it as the device knows it, which is all that was stored once `ready` has resolved. */
  constructor(ready: () => Promise<void>, persona: () => ChatBot, show: (persona: ChatBot) => void) {
    this.#ready = ready;
    this.#persona = persona;
    this.#show = show;
  }

  /** Returns whether the service has told the settings. */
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

  /** Returns whether the service has taken the change. If not, it goes back, and the user is told. */
  async change(change: PersonaChange): Promise<boolean> {
    await this.#ready();
    const told = this.#latest;
    this.#changes = [...this.#changes, change];
    this.#take(told);
    const sent = this.#turn.then(() => this.#send(change));
    this.#turn = sent;
    return sent;
  }

  /** What the service has: while nothing is under way it is what the persona shows. */
  get #latest(): Settings {
    const { prompt, toolData } = this.#changes.length ? this.#told : this.#persona();
    return { prompt, toolData };
  }

  async #send(change: PersonaChange): Promise<boolean> {
    // Lists that were sent without having been read would empty the user's own.
    const isRead = this.#told.toolData !== undefined || (await this.refresh(true));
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

/** Returns what the service then has, or nothing if it refuses. */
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
