/*
 * Gathers the web pages into one table, keyed by method and path: the sign-in pages, two fixed
 * texts and a page for what isn't found. The sign-in entries are spread first, so an entry written
 * below them would win over one with the same key. The fixed texts are built on each request and
 * depend on nothing in it.
 */
import type { Calls } from "../Call";
import { html } from "./html";
import { pageLayout } from "./pageLayout";
import { signInPages } from "./signInPages";

const notFound: Calls[string] = ({ response }) => {
  // The returned string is only the page's text, so the status has to be set on the response
  // itself. "GET /404" shares this function and therefore answers with 404 too.
  response.statusCode = 404;
  return pageLayout("This page doesn't exist", html`<p>The address may be mistyped, or the page has moved.</p>`);
};

/** The web pages of the service, which the app shows in frames. */
export const pageCalls: Calls = {
  ...signInPages,

  "GET /terms": () =>
    pageLayout(
      "Terms of Use",
      html`
        <p>These terms belong to the local service, which runs on your own machine. They are short on purpose.</p>
        <h2>What you get</h2>
        <p>A service to try the app with. Its answers are prepared and tell you nothing about the world.</p>
        <h2>What you may do</h2>
        <p>Whatever you like. Nobody else takes part, and nothing that you write leaves the machine.</p>
        <h2>What nobody promises</h2>
        <p>That your conversations last. They lie in one folder, and whoever deletes it deletes them.</p>`,
      "reading",
    ),

  "GET /privacy": () =>
    pageLayout(
      "Privacy Policy",
      html`
        <p>The local service sends nothing to anybody.</p>
        <h2>What it keeps</h2>
        <p>The accounts that you sign in with, your conversations and the files that you add.</p>
        <h2>Where it keeps them</h2>
        <p>In one folder on this machine. Delete the folder while the service is stopped, and everything is gone.</p>
        <h2>Who can read them</h2>
        <p>Whoever can use this machine. The local accounts have no passwords, so keep real secrets out.</p>`,
      "reading",
    ),

  "GET /404": notFound,
  "*": notFound,
};
