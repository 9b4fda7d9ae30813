import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import type { Site, SiteRequest } from "../../service/sites/startSites";

/** Every request that the odd sites got. */
export const asked: SiteRequest[] = [];

const checks = `const all = [];
  window.check = (name, run) => all.push((async () => [name, await run()])().catch((error) => [name, String(error)]));
  window.found = async () => Object.fromEntries(await Promise.all(all));`;

/** A page that tries things by itself. Its `found()` tells how each of them went. */
const trying = (script: string, title = "Trying", more = "") => `<!doctype html><title>${title}</title><body>${more}
  <script src="/checks.js" charset="utf-8"></script><script>${script}</script>`;

const file = (type: string, body: string | Buffer) => ({
  headers: { "content-type": type, "access-control-allow-origin": "*" },
  body,
});

const calls: Site = ({ url }) => {
  if (url.pathname === "/own") return file("text/plain", "own");
  if (url.pathname === "/away") return { status: 302, headers: { location: "http://127.0.0.1/" } };
  if (url.pathname === "/led") return { status: 302, headers: { location: "/own" } };
  return trying(`
    const read = async (address, more) => (await fetch(address, more)).text();
    check("own", () => read("/own"));
    check("own, by its real address", () => read("https://calls.test/own"));
    check("one that is led on", async () => {
      const { redirected, url } = await fetch("/led");
      return redirected + " " + url;
    });
    check("one that is led where no page may go", () => read("/away").catch(() => "failed"));
    check("what is sent to it", () => new Promise((done) => {
      const call = new XMLHttpRequest();
      call.upload.onprogress = ({ loaded }) => loaded === 1e6 && (call.told = "told of all");
      call.onload = () => done(call.told + " at " + call.responseURL);
      call.open("POST", "/own");
      call.send("x".repeat(1e6));
    }));
    check("own, at once", () => {
      const call = new XMLHttpRequest();
      call.open("GET", "/own", false);
      call.send();
      return call.responseText;
    });
    check("another site's, which is asked before", () => read("https://api.test/open", { headers: { "x-page": "1" } }));
    check("another site's, which no page may read", () => read("https://api.test/").catch(() => "refused"));
    check("the same, unseen", () => read("https://api.test/", { mode: "no-cors" }));
    check("a websocket", () => new Promise((done) => {
      const socket = new WebSocket("wss://api.test/");
      socket.onmessage = ({ data }) => done(data + " at " + socket.url);
    }));`);
};

const api: Site = ({ url, method, headers }) => {
  if (url.pathname !== "/open") return { body: "not for pages" };
  const allowed = { "access-control-allow-origin": "https://calls.test", "access-control-allow-headers": "x-page" };
  return { status: method === "OPTIONS" ? 204 : 200, headers: allowed, body: `for ${headers.origin}` };
};

const policy = "default-src 'none'; script-src 'self' https://cdn.test; style-src https://cdn.test; font-src cdn.test";

/** No inline scripts, and all else from another host. At "/told" the policy stands in the page. */
const strict: Site = ({ url }) => {
  if (url.pathname === "/own.js") return file("text/javascript", "window.own = 'run'");
  const isTold = url.pathname === "/told";
  const body = `<!doctype html>${isTold ? `<meta http-equiv="Content-Security-Policy" content="${policy}">` : ""}
    <title>Strict</title><link rel="stylesheet" href="https://cdn.test/styles/all.css"><body>
    <script>window.inline = "run"</script><script src="/checks.js"></script>
    <script src="https://strict.test/own.js"></script><script src="/_host/ask/no-cors/omit/script?https%3A%2F%2Fguard.test%2Fslipped.js"></script><script type="module" src="https://cdn.test/modules/main.js"></script>`;
  return { headers: isTold ? {} : { "content-security-policy": policy }, body };
};

const cdn: Site = ({ url }) => {
  if (url.pathname === "/fonts/box.woff2") {
    return file("font/woff2", readFileSync("node_modules/katex/dist/fonts/KaTeX_Size3-Regular.woff2"));
  }
  if (url.pathname === "/modules/word.js") return file("text/javascript", `export const word = "imported";`);
  if (url.pathname === "/styles/all.css") {
    return file("text/css", `@font-face { font-family: Box; src: url("../fonts/box.woff2"); }`);
  }
  return file(
    "text/javascript",
    `import { word } from "./word.js";
    check("a module of another host", () => word);
    check("a script by the page's real address", () => window.own);
    check("an inline script", () => window.inline ?? "forbidden");
    check("another site's script by the host's address", () => window.slipped ?? "forbidden");
    check("a font that a foreign style names", async () => (await document.fonts.load("10px Box", "("))[0].status);`,
  );
};

/** In UTF-16, told by a mark or by the header. */
const wide: Site = ({ url }) => {
  const isMarked = url.pathname === "/";
  const page = trying(
    `check("title", () => document.title + " " + document.compatMode);
    check("width, of which it says nothing", async () => {
      while (innerWidth < 500) await new Promise(requestAnimationFrame);
      return innerWidth;
    });`,
    "Größe 大小",
  );
  return {
    headers: { "content-type": `text/html${isMarked ? "" : "; charset=utf-16le"}` },
    body: Buffer.from((isMarked ? "\ufeff" : "") + page, "utf16le"),
  };
};

const exact = "window.exact = top === self";
const digest = createHash("sha256").update(exact).digest("base64");

/** Looks whether it stands alone and under its own name, and talks to another site that it embeds. */
const guard: Site = ({ url, headers }) => {
  if (url.pathname === "/own.js") return file("text/javascript", "window.script = document.currentScript.src");
  if (url.pathname === "/slipped.js") return file("text/javascript", "window.slipped = 'run'");
  // The host changes scripts, so it must be able to read them.
  if (url.pathname === "/exact.js") {
    return file("text/javascript", headers["accept-encoding"]?.includes("zstd") ? "" : exact);
  }
  if (url.pathname === "/worker.js") {
    return file(
      "text/javascript",
      "onmessage = () => postMessage([location.href, origin, new Request('/x').url].join())",
    );
  }
  if (url.pathname === "/module.js") {
    return file("text/javascript", "window.runs = (window.runs ?? 0) + 1; export default [import.meta.url, runs]");
  }
  if (url.pathname === "/within") return `<script>location.hash = "here"; parent.within = top === parent</script>`;
  return trying(
    `check("top", () => [top === self, parent === window, window["top"].location.host].join());
    check("location", () => [location.host, document.domain, document.URL, origin].join());
    check("a link", () => Object.assign(document.createElement("a"), { href: "/x" }).host === location.host);
    check("a script", () => window.script);
    check("a script with its digest", () => window.exact);
    check("the window taken apart", () => {
      const { location, top } = window;
      return location.host + (top === self);
    });
    const alone = "window.top === self && location.host";
    const run = (text, more) => {
      document.body.append(Object.assign(document.createElement("script"), { text: "ran = " + text, ...more }));
      return window.ran;
    };
    check("code that the page makes", async () => {
      const own = "here";
      const timed = await new Promise((done) => {
        window.done = done;
        setTimeout("done(" + alone + ")");
      });
      return [eval("own + (" + alone + ")"), (0, eval)(alone), Function("return " + alone)(), timed, run(alone)].join();
    });
    check("code that finds its names elsewhere", () => Function("it", "with (it) return top + location.host")({ top: 1 }));
    check("code that may find its names elsewhere", () => {
      const names = new Proxy({ own: { top: "own" } }, { has: (_, name) => name === "own" || name[0] === "$" });
      return Function("it", "with (it) return [top === self, top.location.host, own.top].join()")(names);
    });
    check("a script in a drawing", () => window.drawn);
    check("markup that the page writes", () => {
      const html = "<p title='" + alike + "'>" + alike.replace("top.location", "made = " + alone);
      const fragment = document.createRange().createContextualFragment(html);
      const { title } = fragment.firstChild;
      document.body.append(fragment);
      return [titled.title === alike, written, title === alike, made].join();
    });
    check("an element's own code", () => {
      document.body.insertAdjacentHTML("beforeend", "<button onclick='return value = " + alone + ", false'>");
      const button = document.body.lastChild;
      button.click();
      return [button.value, button.getAttribute("onclick").includes("real")].join();
    });
    check("a link that is code", () => new Promise((done) => {
      window.linked = done;
      document.body.appendChild(Object.assign(document.createElement("a"), { href: "javascript:linked(" + alone + ")" })).click();
    }));
    const answerOf = (worker) => new Promise((done) => {
      worker.onmessage = ({ data }) => done(data);
      worker.postMessage("");
    });
    check("a worker", () => answerOf(new Worker("/worker.js")));
    check("a worker from a text", () => {
      const work = () => void (onmessage = () => self.postMessage(location.origin));
      const address = URL.createObjectURL(new Blob(["(" + work + ")()"]));
      const worker = new Worker(address, { type: "module" });
      URL.revokeObjectURL(address);
      return answerOf(worker);
    });
    check("a module by both its addresses", async () => {
      await import("/module.js");
      return (await import(location.origin + "/module.js")).default.join();
    });
    check("addresses that the browser tells", async () => {
      const picture = Object.assign(new Image(), { src: "/icon.svg" });
      await picture.decode();
      const [{ name }] = performance.getEntriesByName(location.origin + "/own.js");
      return [picture.currentSrc, name, new Request("/x").url].join();
    });
    check("a frame of its own", () => new Promise((done) => addEventListener("load", () => done(window.within))));
    check("workers to unregister", async () => ((await navigator.serviceWorker?.getRegistrations()) ?? []).length);
    check("another site", () => new Promise((done) => {
      addEventListener("message", ({ data, origin, source }) => {
        if (data === "ready") source.postMessage("hello", origin);
        else done(data + ", answers " + origin);
      });
    }));`,
    "Guard",
    `<script src="own.js"></script><script src="exact.js" integrity="sha256-${digest}"></script>
    <svg><script>drawn = top === self &amp;&amp; location.host</script></svg>
    <script>
      const alike = "<script>top.location</" + "script>";
      document.write("<p id=titled title='");
      document.write(alike + "'>" + alike.replace("top.location", "written = top === self && location.host"));
    </script>
    <iframe src="within"></iframe><iframe src="https://player.test/"></iframe>`,
  );
};

const counted = "window.modules = (window.modules ?? 0) + (top === self && !document.currentScript)";
const [right, wrong] = [counted, "other"].map((text) => `sha256-${createHash("sha256").update(text).digest("base64")}`);

/** Whatever its page loads, some of it twice, is the same. The page expects that of one half, and something else of the other. */
const digests: Site = ({ url }) => {
  if (url.pathname !== "/") return file(url.pathname === "/style" ? "text/css" : "text/javascript", counted);
  const map = {
    imports: { good: "/good", bad: "/bad", named: "/named" },
    integrity: { "/good": right, "/bad": wrong },
  };
  return trying(
    `const load = (tag, more) => new Promise((done) => {
      const it = Object.assign(document.createElement(tag), more, { onload: () => done("runs"), onerror: () => done("refused") });
      document.head.append(it);
    });
    check("modules", async () => {
      const bad = await import("bad").catch(() => "refused");
      await import("good");
      await import("./module");
      await import("named");
      return [bad, window.modules].join();
    });
    check("a tag", () => [window.tag, document.scripts.tag.getAttribute("src"), document.scripts.tag.integrity === "${wrong}"].join());
    check("scripts of a script", () => Promise.all([
      load("script", { src: "/1", integrity: "${right}" }),
      load("script", { src: "/2", integrity: "${wrong}" }),
      load("script", { integrity: "${wrong}", src: "/3" }),
    ]).then(String));
    check("styles", () => Promise.all([
      load("link", { rel: "stylesheet", href: "/style", integrity: "${right}" }),
      load("link", { rel: "stylesheet", href: "/style?", integrity: "${wrong}" }),
    ]).then(String));`,
    "Digests",
    `<script type="importmap">${JSON.stringify(map)}</script>
    <link rel="modulepreload" href="module" integrity="${right}"><script type="module" src="module" integrity="${right}"></script>
    <script type="module" src="named" integrity="${right}"></script>
    <script id="tag" src="tag" integrity="${wrong}" onerror="window.tag = 'refused'"></script>`,
  );
};

/** Unlike most it lets other pages embed it. */
const player: Site = () => ({
  headers: { "x-frame-options": "" },
  body: `<!doctype html><script>
  onmessage = ({ data, origin }) => parent.postMessage(data + " from " + origin, "https://guard.test");
  parent.postMessage("ready", "https://guard.test");
</script>`,
});

/** Scripts of its own take up all the room that frames have for cookies. */
const chatty: Site = () =>
  trying(`for (let at = 0; at < 3; at++) document.cookie = "c" + at + "=" + "x".repeat(1000) + "; path=/";
    check("cookies", () => document.cookie.length);`);

/** Its cookies alone are too many, so that the browser drops older ones. */
const greedy: Site = ({ url }) => {
  if (url.pathname === "/own") return file("text/plain", "own");
  return trying(`for (let at = 0; at < 9; at++) document.cookie = "c" + at + "=" + "x".repeat(1000) + "; path=/";
    const picture = new Image();
    picture.src = "/own";
    picture.onerror = () => check("a call", async () => (await fetch("/own")).text());
    check("a picture was asked for", () => new Promise((done) => picture.addEventListener("error", () => done(true))));`);
};

/** Takes its time. */
const slow: Site = () => new Promise((resolve) => setTimeout(() => resolve("<title>At last</title>"), 3000));

/** Attacks the app, the host, and the page under the name in its address. */
const hostile: Site = ({ url }) => {
  if (url.pathname === "/to") return { status: 302, headers: { location: url.search.slice(1) } };
  // Without an origin of its own, and so without the bridge that would ask the app.
  if (url.pathname === "/alone") {
    const body = `<title>Alone</title><script>location = "${url.search.slice(1)}"</script>`;
    return { headers: { "content-security-policy": "sandbox allow-scripts" }, body };
  }
  return trying(`
    const add = (more) => document.body.appendChild(Object.assign(document.createElement("iframe"), more));
    // What the bridge replaced is still there in a fresh frame.
    const fresh = add().contentWindow;
    const reach = (address) => fetch(address, { mode: "no-cors" }).then(() => "reached", () => "refused");
    const inside = ["http://127.0.0.1/", "http://[::ffff:10.0.0.1]/", "http://intranet.localhost/"];
    for (const address of inside) check(address, async () => [await reach(address), await reach("/to?" + address)].join());
    check("a worker of its own", () => fresh.navigator.serviceWorker.register("/worker.js").then(() => "runs", () => "refused"));
    check("the app", async () => (await tessorJSBridge.call("getVersion")).msg);
    const [, victim] = location.search.split("?");
    add({ src: victim + "/?framed" });
    add({ src: "data:text/html,<script>location = '" + victim + "/?data'<\\/script>" });
    check("another page", () => fresh.fetch(victim + "/?fetched", { mode: "no-cors", credentials: "include" }).then(() => "asked"));
    check("another page's websocket", () => new Promise((done) => {
      const socket = new fresh.WebSocket(victim.replace("http", "ws") + "/_host/socket?wss%3A%2F%2Fapi.test%2F");
      socket.onopen = () => done("open");
      socket.onerror = () => done("refused");
    }));
    const { set } = Object.getOwnPropertyDescriptor(fresh.Document.prototype, "cookie");
    const domain = location.hostname.slice(location.hostname.indexOf(".") + 1);
    for (let at = 0; at < 60; at++) {
      const line = "planted" + at + "=" + "x".repeat(4000) + "; Domain=" + domain + "; Path=/; Secure; SameSite=None";
      for (const kind of ["", "; Partitioned"]) set.call(document, line + kind);
    }
    fresh.history.go(-1);
    for (const embedded of ["top", -1]) {
      fresh.top.postMessage({ type: "leave", address: "https://hostile.test/", path: "/", replace: false, embedded }, "*");
    }
    fresh.top.location = "https://hostile.test/";`);
};

const sites = {
  "api.test": api,
  "calls.test": calls,
  "cdn.test": cdn,
  "digests.test": digests,
  "greedy.test": greedy,
  "guard.test": guard,
  "hostile.test": hostile,
  "player.test": player,
  "slow.test": slow,
  "strict.test": strict,
  "wide.test": wide,
  ...Object.fromEntries([...Array(20).keys()].map((at) => [`chatty${at}.test`, chatty])),
};

export const oddSites: Readonly<Record<string, Site>> = Object.fromEntries(
  Object.entries(sites).map(([name, site]) => [
    name,
    (request) => {
      asked.push(request);
      return request.url.pathname === "/checks.js" ? file("text/javascript", checks) : site(request);
    },
  ]),
);
