/*
 * Plays a shop whose basket lives in the visitor's cookie alone, so nothing is kept here between
 * requests. The front page comes with an empty list, and its script fetches the items from this
 * host and the prices from the other one and joins them by name. Adding an item posts a form,
 * which rewrites the cookie and leads on to the basket.
 */
import { Html, html } from "../pages/html";
import { sitePage } from "./sitePage";
import type { Site } from "./startSites";

const frame = { name: "Cup & Pot", links: { Shop: "/", Basket: "/basket", News: "https://daily.test/" } };
/**
 * The prices have these names as their keys: "Blue cup" has 8 characters and costs 4 + 8 = 12.
 */
const items = ["Blue cup", "White cup", "Iron pot", "Glass pot", "Tea towel", "Honey spoon"];

/** Shows what the shop's own calls answer, and what those of another host add. */
const script = new Html(`<script type="module">
  const found = await (await fetch("/items" + location.search)).json();
  const prices = await (await fetch("https://prices.test/")).json();
  document.querySelector(".items").innerHTML = found.map((name) => \`<li><b>\${name}</b><span>\${prices[name]} €</span>
    <form method="post" action="/basket"><button name="item" value="\${name}">Add</button></form></li>\`).join("");
</script>`);

const basketIn = (cookies = "") => {
  // The name must stand at the start or after "; ", or a cookie called "oldbasket" would match
  // too.
  const [, list = ""] = /(?:^|; )basket=([^;]*)/.exec(cookies) ?? [];
  // Splitting an empty text would give one item without a name.
  return list ? list.split(".").map(decodeURIComponent) : [];
};

/** A shop that lives from calls, forms and cookies. */
export const shop: Site = ({ method, url, headers, body }) => {
  const basket = basketIn(headers.cookie);
  if (url.pathname === "/items") {
    const wanted = (url.searchParams.get("q") ?? "").toLowerCase();
    const found = items.filter((name) => name.toLowerCase().includes(wanted));
    return { headers: { "content-type": "application/json" }, body: JSON.stringify(found) };
  }
  if (url.pathname === "/basket" && method === "POST") {
    // Names are encoded one by one and joined by dots, as in "Blue%20cup.Iron%20pot", which
    // `basketIn` undoes.
    const added = [...basket, new URLSearchParams(body).get("item") ?? ""].map(encodeURIComponent).join(".");
    // After a 303 the browser gets the basket with GET, so loading it again doesn't add the item
    // twice.
    return { status: 303, headers: { location: "/basket", "set-cookie": `basket=${added}; Path=/; Max-Age=2592000` } };
  }
  if (url.pathname === "/list.csv") {
    const disposition = { "content-type": "text/csv", "content-disposition": 'attachment; filename="basket.csv"' };
    return { headers: disposition, body: ["Item", ...basket].join("\r\n") };
  }
  if (url.pathname === "/basket") {
    const list = html`<ul>${basket.map((name) => html`<li>${name}</li>`)}</ul><p><a href="/list.csv">Save as a list</a></p>`;
    return sitePage(frame, "Your basket", html`<h1>Your basket</h1>${basket.length ? list : "It's empty so far."}`);
  }
  // Without an action the form loads this same page with "?q=…", and the script hands that query
  // on to "/items".
  const search = html`<form><input name="q" placeholder="Cup, pot …" aria-label="Search"><button>Search</button></form>`;
  return sitePage(frame, frame.name, html`<h1>For a good cup</h1>${search}<ul class="items"></ul>${script}`);
};

/** Another host, which lets only the shop's pages read it. */
export const prices: Site = () => ({
  headers: { "content-type": "application/json", "access-control-allow-origin": "https://shop.test" },
  body: JSON.stringify(Object.fromEntries(items.map((name) => [name, 4 + name.length]))),
});
