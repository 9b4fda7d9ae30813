/*
 * Wraps a site's content into a complete HTML document with a shared look, so that a site brings
 * only its name, its links and what stands in the middle. The result is a plain string, which
 * `startSites` sends as an HTML page with status 200.
 */
import { Html, html } from "../pages/html";

/**
 * `light-dark()` follows the `color-scheme` of the root, and without that declaration the dark
 * values wouldn't apply. The sheet goes inline into each page, so no site has to answer a request
 * for it.
 */
const style = new Html(`
  :root { color-scheme: light dark; font: 17px/1.55 Georgia, serif; --ink: light-dark(#22252b, #e4e3df); }
  body { margin: 0 auto; max-width: 680px; padding: 20px 20px 60px; color: var(--ink); background: light-dark(#fdfcf9, #1a1b1e); }
  header, nav, footer, button, input, small { font-family: system-ui, sans-serif; }
  header { display: flex; flex-wrap: wrap; align-items: baseline; gap: 4px 12px; border-bottom: 2px solid; padding-bottom: 10px; }
  header b { font-size: 21px; margin-inline-end: auto; }
  h1 { font-size: 28px; line-height: 1.2; text-wrap: balance; }
  h2 { font-size: 20px; margin: 28px 0 4px; }
  a { color: light-dark(#8a3b12, #f0a36f); }
  small, footer { color: light-dark(#666a73, #9fa2a8); font-size: 14px; }
  img, video { width: 100%; border-radius: 8px; }
  form { display: flex; gap: 8px; margin: 16px 0; }
  input { flex: 1; min-width: 0; }
  input, button { font-size: 16px; min-height: 44px; border-radius: 8px; border: 1px solid light-dark(#c9c5bb, #4b4c52); padding: 0 14px; }
  input { background: transparent; color: inherit; }
  button { background: light-dark(#8a3b12, #b4602e); color: #fff; border: 0; }
  .items { display: grid; grid-template-columns: 1fr 1fr; gap: 14px; padding: 0; list-style: none; }
  .items li { border: 1px solid light-dark(#e3dfd5, #36373c); border-radius: 10px; padding: 12px; display: grid; gap: 6px; }
`);

export interface SiteFrame {
  readonly name: string;
  /**
   * From the link's text to its address. The navigation shows them in the order in which they are
   * written.
   */
  readonly links: Readonly<Record<string, string>>;
}

/** A page of somebody else's website. */
export function sitePage({ name, links }: SiteFrame, title: string, content: Html): string {
  const nav = Object.entries(links).map(([text, address]) => html`<a href="${address}">${text}</a>`);
  // `startSites` answers "/icon.svg" for any host before it looks for a site, so the sites needn't
  // serve it.
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <title>${title}</title>
    <link rel="icon" href="/icon.svg" type="image/svg+xml">
    <style>${style}</style>
  </head>
  <body>
    <header><b>${name}</b>${nav}</header>
    <main>${content}</main>
    <footer><p>This site is played by the local service. Nobody else can see it.</p></footer>
  </body>
</html>
`.source;
}
