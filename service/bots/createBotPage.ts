import type { Calls } from "../Call";
import { sendDrawing } from "../drawings/sendDrawing";
import { Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import { drawFace } from "./drawFace";

/** The app opens its form with what it is handed. */
const handOverScript = new Html(`<script>
  addEventListener("submit", (event) => {
    event.preventDefault();
    const { name, description } = Object.fromEntries(new FormData(event.target));
    const prompt = "You talk as " + name + " does in the clip. " + description;
    window.tessorJSBridge?.call("createBot", { name, description, prompt });
  });
</script>`);

/** A web page on which people make bots, and the face of those that have no picture of their own. */
export const createBotPages: Calls = {
  "GET /assets/img/default_bot_icon.jpg": ({ response }) => sendDrawing(response, drawFace("Bot")),

  "GET /bot/create": () =>
    pageLayout(
      "Whose manner shall it have?",
      html`
        <p>The real service watches a clip. The local one takes your word for it.</p>
        <form>
          <label>Name <input name="name" required></label>
          <label>What is typical for them? <input name="description" required></label>
          <button>Take it to the app</button>
        </form>
        ${handOverScript}`,
    ),
};
