export interface NextRun {
  /** How long it takes. */
  readonly seconds?: number;
  /** Why it fails. */
  readonly resultCode?: number;
  readonly reason?: string;
  /** What the picture bot's task says while it runs. */
  readonly queue?: string;
}

/** How the next runs go, as tests want it: `control.of(RunScript).next.push({ seconds: 60 })`. */
export class RunScript {
  readonly next: NextRun[] = [];
}
