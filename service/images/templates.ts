export interface Template {
  /** Its key on the wire. */
  readonly key: string;
  readonly name: string;
  /** It takes words, too. */
  readonly words?: true;
  /** What the second photo is called, where it needs one. */
  readonly secondPhoto?: string;
}

/** What can be made of a photo. */
export const templates: readonly Template[] = [
  { key: "lineart", name: "Line drawing" },
  { key: "real_to_anime", name: "Anime" },
  { key: "onediff_old_photo_restore", name: "Warm colours" },
  { key: "user_face_ref", name: "Somewhere else", words: true },
  { key: "style_transfer", name: "Colours of another photo", secondPhoto: "Photo with the colours" },
  { key: "sd_upscale", name: "Twice as large" },
];
