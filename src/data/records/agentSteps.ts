import { AgentStatusType } from "../../foundation/enumerations";
import type { AgentStatusItem } from "./AgentStatusItem";

type Steps = readonly AgentStatusItem[];
type TextOfThought = "title" | "description" | "reasoningDetail" | "reasoningProcess" | "reasoningReflection";

const isThought = ({ type }: AgentStatusItem) => type === AgentStatusType.thinkingDetailStream;
const isUntimed = ({ type, metadata }: AgentStatusItem) =>
  type === AgentStatusType.thinking && !((metadata?.thinkingTime ?? -1) >= 0);

/**
 * The steps of a reply after the service has reported another one. One that is reported again takes its former place.
 * A thought comes in pieces, often by the thousand, and is kept as one step.
 */
export function withStep(steps: Steps, step: AgentStatusItem): Steps {
  if (step.type === AgentStatusType.unknown) return steps;
  const isReportedAgain = (other: AgentStatusItem) =>
    step.uid ? other.uid === step.uid && isThought(other) === isThought(step) : false;
  const isFinishedBy = (other: AgentStatusItem | undefined) =>
    other?.type === AgentStatusType.drawImg && step.type === AgentStatusType.drawImgResult;
  const former = steps.findLastIndex(isReportedAgain);
  const place = former < 0 && isFinishedBy(steps.at(-1)) ? steps.length - 1 : former;
  if (place < 0) return [...steps, step];
  return steps.with(place, isThought(step) ? joined(steps[place]!, step) : step);
}

export function joinSteps(reported: Steps): Steps {
  return reported.reduce<Steps>(withStep, []);
}

/** Writes down how long the reply has thought, in seconds, unless the service has told. */
export function withThinkingTime(steps: Steps, thinkingTime: number): Steps {
  const place = steps.findLastIndex(isUntimed);
  const step = steps[place];
  return step ? steps.with(place, { ...step, metadata: { ...step.metadata, thinkingTime } }) : steps;
}

/** The thinking time that only the device knows stays with steps that come from the service. */
export function withKeptThinkingTime(received: Steps, stored: Steps): Steps {
  const time = stored.findLast(({ type }) => type === AgentStatusType.thinking)?.metadata?.thinkingTime;
  return time === undefined || time < 0 ? received : withThinkingTime(received, time);
}

function joined(thought: AgentStatusItem, piece: AgentStatusItem): AgentStatusItem {
  const both = (name: TextOfThought) => {
    const [before, added] = [thought.metadata?.[name], piece.metadata?.[name]];
    return before === undefined ? added : before + (added ?? "");
  };
  return {
    ...thought,
    metadata: {
      ...thought.metadata,
      title: both("title"),
      description: both("description"),
      reasoningDetail: both("reasoningDetail"),
      reasoningProcess: both("reasoningProcess"),
      reasoningReflection: both("reasoningReflection"),
    },
  };
}
