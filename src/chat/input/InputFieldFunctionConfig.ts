import type { ChatBot } from "../../data/records/ChatBot";
import { stringifyValue } from "../../foundation/values/stringifyValue";

/** What the input offers beyond words and files, which depends on the bot. */
export interface InputFieldFunctionConfig {
  readonly showWebSearchOption: boolean;
  /** The stronger model. */
  readonly showGPT4Option: boolean;
  readonly showProSearch: boolean;
  readonly usageModule: string;
  readonly botId: string;
  readonly botDetail: ChatBot | undefined;
}

/** For the log. */
export function describeInputFieldFunctionConfig(config: InputFieldFunctionConfig): string {
  const parts = Object.entries(config).map(([name, value]) => `${name}: ${stringifyValue(value)}`);
  return `InputFieldFunctionConfig{${parts.join(", ")}}`;
}
