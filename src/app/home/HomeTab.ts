/** The home page's tabs, in their order. */
export const homeTabs = ["chat", "explore"] as const;
export type HomeTab = (typeof homeTabs)[number];
