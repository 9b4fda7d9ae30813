import type { Browser } from "@playwright/test";
import { startApp } from "../../journeys/startApp";
import { ConfigScript } from "../../service/config/ConfigScript";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { typingCost } from "../typingCost";
import { measureHistory } from "./measureHistory";

const styles = Array.from({ length: 130 }, (_, index) => ({
  style_type: `style_${index}`,
  style_name: `Style ${index}`,
  style_thumb: "/icon-192.png",
}));

function modelWith(offers: object) {
  const info = { model: "pen", name: "Pen", description: "", icon_url: "", is_new: false, is_star: false };
  return { ...info, args_option: { text2image: offers } };
}

export async function measure(browser: Browser): Promise<Row[]> {
  return [await measureTyping(browser), ...(await measureHistory(browser))];
}

/** What a letter of a picture's description costs while many styles are on offer. */
async function measureTyping(browser: Browser): Promise<Row> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    const page = await context.newPage();
    await page.goto(app.url);
    await page.getByRole("button", { name: "Continue with Google" }).tap();
    await page.getByRole("button", { name: "Mira Holt" }).tap();
    await page.waitForURL(/\/home/);
    const letterCost = await typingCost(page);

    async function costWith(offers: object): Promise<number> {
      app.service.control.of(ConfigScript).configurations = { image_gen_config_list: [modelWith(offers)] };
      const answered = page.waitForResponse((reply) => reply.request().postData()?.includes("image_gen_") ?? false);
      await page.goto(`${app.url}/ai_image`);
      await answered;
      await page.getByRole("textbox").fill("A boat");
      return letterCost();
    }
    const runs: { many: number; none: number }[] = [];
    while (runs.length < 7) {
      const many = await costWith({ style_config: { value: styles[0], options: styles } });
      runs.push({ many, none: await costWith({}) });
    }
    const measured = runs.slice(1); // the first one warms up
    return compared({
      name: "A letter of a picture's description, with 130 styles on offer",
      value: median(measured.map(({ many }) => many)),
      unit: "ms",
      peer: "with none",
      peerValue: median(measured.map(({ none }) => none)),
      atMost: 1.5,
    });
  } finally {
    await context.close();
    await app.close();
  }
}
