// As much of the peers' types as the page uses, so that the type check needs none of them installed.
declare module "streamdown" {
  export const Streamdown: import("react").ComponentType<{ plugins: object; isAnimating: boolean; children: string }>;
}
declare module "@streamdown/*" {
  export const code: object;
  export const math: object;
}
declare module "react-markdown" {
  const Markdown: import("react").ComponentType<{ remarkPlugins: object[]; rehypePlugins: object[]; children: string }>;
  export default Markdown;
}
declare module "remark-*" {
  const plugin: object;
  export default plugin;
}
declare module "rehype-*" {
  const plugin: object;
  export default plugin;
}
