/** They stand in the code, so they show without a network, too. */
const icons = import.meta.glob<string>("../../../assets/media/models/*", {
  query: "?inline",
  import: "default",
  eager: true,
});
const covers = import.meta.glob<string>("../../../assets/media/imageStyles/*", {
  query: "?url&no-inline",
  import: "default",
  eager: true,
});

/** The address of one of the app's own pictures: "models/SDXL.svg". */
export function builtInPicture(name: string): string {
  const path = `../../../assets/media/${name}`;
  return icons[path] ?? covers[path] ?? "";
}
