/** Made by the build (`scripts/iconSprite.ts`): each icon's shapes as the names and attributes of their elements. */
declare module "virtual:icons/sign-in.json" {
  type Shape = readonly [tag: string, attributes: Readonly<Record<string, string>>];
  const drawings: Readonly<Record<import("./signInIcons").SignInIconName, readonly Shape[]>>;
  export default drawings;
}
