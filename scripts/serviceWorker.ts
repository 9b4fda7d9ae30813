import { createHash } from "node:crypto";
import type { Plugin } from "vite";

const fileName = "serviceWorker.js";

/** Where the build puts what only some users need. */
export const mediaFolder = "assets/media";

/** Builds the service worker under a name that stays, and tells it what else was built. */
export function serviceWorker(): Plugin {
  return {
    name: "service-worker",
    apply: "build",
    buildStart() {
      this.emitFile({ type: "chunk", id: "/src/app/serviceWorker.worker.ts", fileName });
    },
    generateBundle: {
      order: "post",
      handler(_options, bundle) {
        const worker = bundle[fileName];
        const page = bundle["index.html"];
        if (worker?.type !== "chunk" || page?.type !== "asset") throw new Error("There is no app to keep.");
        // Fonts come in three formats, and every browser with service workers reads the smallest one.
        const isKept = (name: string) =>
          name.startsWith("assets/") && !name.startsWith(`${mediaFolder}/`) && !/\.(ttf|woff)$/.test(name);
        const files = Object.keys(bundle).filter(isKept);
        const version = createHash("sha256").update(`${files} ${page.source}`).digest("hex").slice(0, 16);
        const built = { version, files: files.map((name) => `/${name}`) };
        worker.code = `const built = ${JSON.stringify(built)};\n${worker.code}`;
      },
    },
  };
}
