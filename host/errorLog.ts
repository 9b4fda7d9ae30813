/** Where the host writes its own faults. When the disk is full or nobody reads them any more, the host goes on. */
export const errorLog = { level: "error", stream: process.stderr.on("error", () => {}) } as const;
