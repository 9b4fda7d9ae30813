/** In pixels, and in pictures per second. */
export const filmSize = { width: 1080, height: 1920, rate: 30 } as const;
