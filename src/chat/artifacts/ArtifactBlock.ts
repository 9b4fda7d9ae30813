import type { MessageItemViewModel } from "../MessageItemViewModel";
import { artifactsIn, type WrittenArtifact } from "./writtenArtifacts";

/** One artifact of one answer, which may still be written. */
export class ArtifactBlock {
  readonly row: MessageItemViewModel;
  readonly id: string;

  constructor(row: MessageItemViewModel, id: string) {
    this.row = row;
    this.id = id;
  }

  get written(): WrittenArtifact | undefined {
    return artifactsIn(this.row.text).get(this.id);
  }

  /** Nothing more of it follows: neither its own end, nor a later text under the same id. */
  get hasEnded(): boolean {
    return !this.row.isGenerating;
  }

  /** There is all of it. */
  get isFinished(): boolean {
    return this.hasEnded && this.written?.isComplete === true;
  }
}
