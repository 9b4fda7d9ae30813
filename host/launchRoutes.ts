import type { FastifyInstance } from "fastify";
import { findAppLocale, isSupportedAppLanguage, textDirection, textsOf } from "../src/l10n/texts";

/** What a phone needs to open the app from outside. */
export async function launchRoutes(app: FastifyInstance): Promise<void> {
  app.get("/manifest.webmanifest", async (request, reply) =>
    reply
      .headers({ "content-type": "application/manifest+json", "cache-control": "no-cache", vary: "accept-language" })
      .send(JSON.stringify(await webManifest(request.headers["accept-language"]))),
  );

  // The service worker takes what is shared. Without one it is lost, and the app says so.
  app.register(async (shares) => {
    shares.removeAllContentTypeParsers();
    shares.addContentTypeParser("*", (_request, _body, done) => done(null));
    shares.post("/open", (_request, reply) => reply.redirect("/open?share=new", 303));
  });
}

/** Nobody speaks more languages, and each takes time. */
const mostLanguages = 50;

/** How the app is installed, in the first of the browser's languages that the app speaks. */
async function webManifest(languages = "") {
  const wanted = languages.split(",", mostLanguages).map((language) => language.split(";")[0]!.trim());
  const locale = findAppLocale(wanted.find(isSupportedAppLanguage) ?? "en");
  const text = await textsOf(locale);
  const shortcut = (action: string, name: string, description: string, icon: string) => ({
    name,
    description,
    url: `/open?action=${action}`,
    icons: [{ src: `/shortcut-${icon}.png`, sizes: "192x192", type: "image/png" }],
  });
  return {
    id: "/",
    name: "Tessor",
    short_name: "Tessor",
    description: text("appHeadline"),
    lang: locale.replace("_", "-"),
    dir: textDirection(locale),
    start_url: "/",
    scope: "/",
    display: "standalone",
    background_color: "#ffffff",
    theme_color: "#ffffff",
    icons: [
      { src: "/icon-192.png", sizes: "192x192", type: "image/png" },
      { src: "/icon-512.png", sizes: "512x512", type: "image/png" },
      { src: "/icon-maskable.png", sizes: "512x512", type: "image/png", purpose: "maskable" },
    ],
    shortcuts: [
      shortcut("action_chat", text("newChat"), text("chatAboutAnything"), "chat"),
      shortcut("action_feedback", text("helpAndFeedback"), text("askTechnicalSupport"), "feedback"),
    ],
    share_target: {
      action: "/open",
      method: "POST",
      enctype: "multipart/form-data",
      params: { title: "title", text: "text", url: "url", files: [{ name: "files", accept: ["*/*"] }] },
    },
    // Where the browser can tell a running app what it is opened with, the app isn't loaded anew.
    launch_handler: { client_mode: ["focus-existing", "auto"] },
  };
}
