/*
 * Plays a club that signs people in by mail. Posting a name makes a link and shows the mail at
 * once, the link sets the member cookie and leads to the members' page, and leaving removes the
 * cookie. Only unused links are kept in memory; who is signed in stands in the cookie alone.
 */
import { randomUUID } from "node:crypto";
import { html } from "../pages/html";
import { sitePage } from "./sitePage";
import type { Site } from "./startSites";

const frame = { name: "Walkers' Club", links: { Club: "/", Members: "/members" } };

/** Signs people in by links that work once, as from an e-mail. */
const links = new Map<string, string>();

export const club: Site = ({ method, url, headers, body }) => {
  const member = decodeURIComponent(/(?:^|; )member=([^;]*)/.exec(headers.cookie ?? "")?.[1] ?? "");
  if (url.pathname === "/link") {
    const name = links.get(url.search);
    // Taken out before the check, so a second visit finds nothing and gets the 410.
    links.delete(url.search);
    if (!name) return { status: 410, body: sitePage(frame, "Too late", html`<h1>This link was used already</h1>`) };
    const cookie = `member=${encodeURIComponent(name)}; Path=/; Max-Age=31536000; HttpOnly; Secure; SameSite=Lax`;
    return { status: 303, headers: { location: "/members", "set-cookie": cookie } };
  }
  // Has to come before the next branch, which takes whatever other POST gets there as a sign-in.
  if (method === "POST" && url.pathname === "/leave") {
    return { status: 303, headers: { location: "/", "set-cookie": "member=; Path=/; Max-Age=0" } };
  }
  if (method === "POST") {
    // With the question mark, as url.search has it when the link is opened.
    const link = `?${randomUUID()}`;
    // An empty name would look like a used link above, so it becomes "Nobody".
    links.set(link, new URLSearchParams(body).get("name") || "Nobody");
    const mail = html`<h1>You have mail</h1><p>It says: <a href="/link${link}">Come in</a>. The link works once.</p>`;
    return sitePage(frame, "You have mail", mail);
  }
  if (url.pathname === "/members" && member) {
    const leave = html`<form method="post" action="/leave"><button>Sign out</button></form>`;
    return sitePage(frame, "Members", html`<h1>Hello ${member}</h1><p>The next walk is on Sunday at nine.</p>${leave}`);
  }
  const form = html`<form method="post"><input name="name" placeholder="Your name" aria-label="Your name" required><button>Sign in</button></form>`;
  return sitePage(frame, frame.name, html`<h1>${member ? `Welcome back, ${member}` : "Come along"}</h1>${form}`);
};
