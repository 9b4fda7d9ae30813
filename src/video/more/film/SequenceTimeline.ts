import { type Clip, durationOf } from "./MakeItMoreVideoProject";

/** A clip at its place in the film. Times are in ms. */
export interface FrameNode {
  readonly clip: Clip;
  readonly start: number;
  readonly end: number;
}

/** The clips one after another, without gaps. */
export class SequenceTimeline {
  readonly nodes: readonly FrameNode[];
  readonly duration: number;

  constructor(clips: readonly Clip[]) {
    let end = 0;
    this.nodes = clips.map((clip) => {
      const start = end;
      end += durationOf(clip);
      return { clip, start, end };
    });
    this.duration = end;
  }

  /** Returns the index of the clip at a moment: where two clips meet the first one, after the end the last one. */
  indexAt(position: number): number {
    let [low, high] = [0, this.nodes.length - 1];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.nodes[middle]!.end >= position) high = middle;
      else low = middle + 1;
    }
    return high;
  }
}
