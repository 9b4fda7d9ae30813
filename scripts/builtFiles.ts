import { relative } from "node:path";
import type { Plugin } from "vite";

/** Where the build lists its code, below its folder. */
export const builtFilesName = ".vite/files.json";

/** A built file of code. */
export interface BuiltFile {
  readonly file: string;
  /** The source files that have come into it. */
  readonly sources: readonly string[];
  readonly css: readonly string[];
  /** The built files that it imports. */
  readonly imports: readonly string[];
}

/** Lists the built code, so that the host can name the files that a page needs. */
export function builtFiles(): Plugin {
  let root: string;
  return {
    name: "built-files",
    apply: "build",
    configResolved(config) {
      root = config.root;
    },
    generateBundle: {
      order: "post",
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter((output) => output.type === "chunk");
        const files = chunks.map(
          ({ fileName, facadeModuleId, moduleIds, viteMetadata, imports }): BuiltFile => ({
            file: fileName,
            sources: [...new Set([facadeModuleId ?? [], moduleIds].flat())].map((id) => relative(root, id)),
            css: [...(viteMetadata?.importedCss ?? [])],
            imports,
          }),
        );
        this.emitFile({ type: "asset", fileName: builtFilesName, source: JSON.stringify(files) });
      },
    },
  };
}
