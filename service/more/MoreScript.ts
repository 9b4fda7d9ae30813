/** How pictures become clips, as tests want it: `control.of(MoreScript).filmSeconds = 60`. Pictures follow `RunScript`. */
export class MoreScript {
  /** How long all clips of a task take. */
  filmSeconds = 4;
  /** How long each clip is. */
  clipSeconds = 3;
  /** How the next task ends. */
  filmStatus: "success" | "fail" = "success";
}
