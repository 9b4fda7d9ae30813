import { beginning, rewriteScript } from "../scripts/rewriteScript";

/** Runs in a page that makes code itself, and leaves the bridge what the host changes scripts with. */
const changes = {
  script: rewriteScript,
  /** The bridge is there already. Its stand-in, in front of the code, would be what `eval` answers. */
  text: (code: string) => rewriteScript(code).replace(beginning, ""),
};

export type CodeChanges = typeof changes;

Object.assign(document.currentScript!, { changes });
