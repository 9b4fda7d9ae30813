/** How a page comes and goes. Times are in milliseconds. */
export interface PageTransition {
  readonly motion: "slide" | "rise" | "fade" | "none" | "sheet";
  readonly open: number;
  readonly close: number;
  readonly easing: string;
  /** What lies below stays visible. */
  readonly seeThrough?: boolean;
}

/** From the end of the line, as most pages do. */
export const slide: PageTransition = {
  motion: "slide",
  open: 300,
  close: 300,
  easing: "cubic-bezier(0.25, 0.8, 0.3, 1)",
};

export function fade(open: number, close: number, seeThrough = false): PageTransition {
  return { motion: "fade", open, close, easing: "linear", seeThrough };
}

/** From the bottom. */
export function rise(open: number, close: number, easing = "linear"): PageTransition {
  return { motion: "rise", open, close, easing };
}

export const sheet: PageTransition = {
  motion: "sheet",
  open: 250,
  close: 200,
  easing: "cubic-bezier(0.25, 0.8, 0.3, 1)",
  seeThrough: true,
};
