import { randomUUID } from "node:crypto";
import { type Answer, type StreamItem, streamed } from "../Answer";
import { wordsPictureAddress } from "../images/drawnPictures";

/** Items a second while it thinks, so that a pause has a length. */
const pace = 40;

/** Tells what the service does while the answer is on its way. */
export const step = (type: string, text: string, metadata?: object, uid = randomUUID()): StreamItem => ({
  text: "",
  agent_status: { uid, type, text, metadata },
});

/** Thinks so many seconds, and tells at the end how long that was. */
export function thinkingAnswer(seconds: number, topic: string): Answer {
  const uid = randomUUID();
  const thoughts = streamed(
    `What matters most about “${topic || "this"}”? I go through it slowly.\nFirst what is certain, then what is only likely. Where the two disagree, the certain part wins.`,
  );
  const thought = (metadata: object) => step("thinking_detail_stream", "", metadata, `${uid}-1`);
  const rest = Math.max(0, seconds * pace - thoughts.length - 2);
  return {
    parts: [
      step("thinking", "", { thinking_time: -1 }, uid),
      thought({ title: "Weighing it up", description: "What is certain comes first." }),
      ...thoughts.map(({ text }) => thought({ reasoning_detail: text })),
      { pause: rest },
      step("thinking", "", { thinking_time: seconds }, uid),
      ...streamed(`I have thought about it for ${seconds} seconds. Begin with the part that you are sure of.`),
      { text: "", finished: true },
    ],
    pace,
  };
}

/** Draws a picture beside the answer. */
export function drawingSteps(topic: string, appOrigin: string): Answer["parts"] {
  const picture = wordsPictureAddress(appOrigin, topic || "a house by the lake");
  const uid = randomUUID();
  return [
    step("draw_img", "", undefined, uid),
    { pause: 60 },
    step("draw_img_result", "", { image_url: picture, thumbnail_image_url: picture }, uid),
  ];
}

/** Reads the pages whose addresses stand in a question. */
export function readingSteps(question: string): Answer["parts"] {
  const addresses = question.match(/https?:\/\/\S+/g) ?? [];
  return addresses.flatMap((address) => [step("reading_url", `Reading ${address}`), { pause: 20 }]);
}

/** Looks at the pictures of a question. */
export function lookingSteps(count: number): Answer["parts"] {
  return count ? [step("read_img", `Looking at ${count} pictures`), { pause: 20 }] : [];
}
