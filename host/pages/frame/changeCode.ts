import { beginning, rewriteScript } from "../scripts/rewriteScript";

/** Loaded into a page that makes code itself. It gives the bridge the functions with which the host changes scripts. */
const changes = {
  script: rewriteScript,
  /**
   * The bridge is there, so its stand-in isn't needed. In front of the code, `eval` would return that instead of the
   * code's value.
   */
  text: (code: string) => rewriteScript(code).replace(beginning, ""),
};

export type CodeChanges = typeof changes;

Object.assign(document.currentScript!, { changes });
