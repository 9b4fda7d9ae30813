import type { VideoHighlight } from "../../../data/records/VideoHighlight";

/** What there is to say of a highlight. Models leave empty lines in it, and ends of quotations. */
export const highlightPoints = ({ abstract }: VideoHighlight): string[] =>
  abstract.filter((line) => line.trim() && line !== '"""');
