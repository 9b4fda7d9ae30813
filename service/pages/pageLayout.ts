/*
 * Wraps a title and ready content into a whole HTML document with one built-in style sheet, and
 * returns it as a plain string. Title and heading are strings, so the html template escapes them,
 * while content and style are Html and go in untouched. Callers therefore have to build the
 * content with html, which escapes the texts they put into it.
 */
import { Html, html } from "./html";

/**
 * It has to be Html: as a string its quotes and ">" would be escaped, and a style element doesn't
 * turn such escapes back, so rules like [role="alert"] would break. The class "reading" gives a
 * wide column that starts at the top; "dialog" has no rule of its own and keeps the narrow,
 * centred column of body.
 */
const style = new Html(`
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif; }
  body {
    margin: 0; min-height: 100dvh; box-sizing: border-box; padding: 32px 24px; display: grid; place-content: center;
    grid-template-columns: minmax(0, 360px); color: light-dark(#1d2129, #dfe1e2); background: light-dark(#fff, #222425);
  }
  body.reading { place-content: start center; grid-template-columns: minmax(0, 640px); }
  h1 { font-size: 26px; line-height: 1.25; margin: 0 0 8px; text-wrap: balance; }
  h2 { font-size: 18px; margin: 28px 0 4px; }
  p { margin: 0 0 16px; color: light-dark(#4f5966, #a9adb2); }
  a { color: light-dark(#6841ea, #9880f8); text-underline-offset: 3px; }
  ol, ul { padding-inline-start: 24px; }
  section { margin: 16px 0; overflow-wrap: anywhere; }
  section.question {
    inline-size: fit-content; max-inline-size: 85%; box-sizing: border-box; margin-inline-start: auto; padding: 10px 16px;
    border-radius: 18px; background: light-dark(#f2f3f5, #303335); white-space: pre-wrap;
  }
  section img { max-inline-size: 100%; border-radius: 12px; }
  section pre { overflow-x: auto; padding: 12px; border-radius: 12px; background: light-dark(#f2f3f5, #303335); }
  section table { display: block; overflow-x: auto; border-collapse: collapse; }
  section :is(th, td) { padding: 6px 12px; border: 1px solid light-dark(#c9cdd4, #4b4f54); text-align: start; }
  form { display: grid; gap: 12px; margin-top: 8px; }
  label { display: grid; gap: 6px; font-weight: 500; }
  input, textarea, button { font: inherit; box-sizing: border-box; width: 100%; min-height: 50px; border-radius: 25px; }
  input, textarea {
    padding: 0 20px; border: 1px solid light-dark(#c9cdd4, #4b4f54); font-weight: 400; color: inherit; background: transparent;
  }
  textarea { padding: 12px 20px; resize: none; }
  button { border: 0; padding: 8px 20px; font-weight: 600; color: #fff; background: light-dark(#6841ea, #765ad0); }
  button.second { color: inherit; background: light-dark(#f2f3f5, #303335); }
  button.danger { color: light-dark(#d92d20, #f97066); background: none; }
  button.account {
    display: grid; text-align: start; line-height: 1.3; color: inherit; background: light-dark(#f2f3f5, #303335);
  }
  button.account small { font-weight: 400; opacity: 0.75; }
  button:disabled { opacity: 0.5; }
  :focus-visible { outline: 2px solid light-dark(#6841ea, #9880f8); outline-offset: 2px; }
  [role="alert"] { color: light-dark(#d92d20, #f97066); margin: 12px 0 0; }
`);

/** A small page that is at home in light and dark. */
export function pageLayout(
  title: string,
  content: Html,
  kind: "reading" | "dialog" = "dialog",
  heading = title,
): string {
  // The document ends up as a string because the Html wrapper matters only while templates are
  // nested. Putting this result into another html template would escape the whole page.
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <title>${title}</title>
    <style>${style}</style>
  </head>
  <body class="${kind}">
    <main>
      <h1>${heading}</h1>
      ${content}
    </main>
  </body>
</html>
`.source;
}
