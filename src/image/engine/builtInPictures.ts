const found = import.meta.glob<string>("../../../assets/media/{imageStyles,models}/*", {
  query: "?url",
  import: "default",
  eager: true,
});

/** The address of one of the app's own pictures: "models/SDXL.svg". */
export function builtInPicture(name: string): string {
  return found[`../../../assets/media/${name}`] ?? "";
}
