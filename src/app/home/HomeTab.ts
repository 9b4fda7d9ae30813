/** The home page's tabs, in their order. */
export const homeTabs = ["chat", "image", "video", "explore"] as const;
export type HomeTab = (typeof homeTabs)[number];
