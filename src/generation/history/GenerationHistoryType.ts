/** The lists of the history, with their names on the wire and in the page's address. */
export const GenerationHistoryType = { all: "all", image: "image", video: "video" } as const;
export type GenerationHistoryType = (typeof GenerationHistoryType)[keyof typeof GenerationHistoryType];
