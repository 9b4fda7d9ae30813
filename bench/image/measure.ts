/*
 * Runs the typing measurement and then the one of the picture history. For typing, one page is
 * loaded anew for each turn with another configuration, and the cost is taken only after the
 * configuration has been answered and the field has some text.
 */
import type { Browser } from "@playwright/test";
import { ConfigScript } from "../../service/config/ConfigScript";
import { openApp } from "../openApp";
import { compareByTurns, type Row } from "../Row";
import { typingCost } from "../typingCost";
import { measureHistory } from "./measureHistory";

const styles = Array.from({ length: 130 }, (_, index) => ({
  style_type: `style_${index}`,
  style_name: `Style ${index}`,
  style_thumb: "/icon-192.png",
}));

/**
 * Both cases get the same model; only what it offers differs, so the difference comes from the
 * styles.
 */
function modelWith(offers: object) {
  const info = { model: "pen", name: "Pen", description: "", icon_url: "", is_new: false, is_star: false };
  return { ...info, args_option: { text2image: offers } };
}

export async function measure(browser: Browser): Promise<Row[]> {
  return [await measureTyping(browser), ...(await measureHistory(browser))];
}

/** What a letter of a picture's description costs while many styles are on offer. */
async function measureTyping(browser: Browser): Promise<Row> {
  const { page, service, close } = await openApp(browser);
  const costWith = async (offers: object) => {
    service.control.of(ConfigScript).configurations = { image_gen_config_list: [modelWith(offers)] };
    // The wait begins before the page loads, since an answer that came earlier would be missed.
    // Requests without a body count as no match.
    const answered = page.waitForResponse((reply) => reply.request().postData()?.includes("image_gen_") ?? false);
    await page.goto("/ai_image");
    await answered;
    await page.getByRole("textbox").fill("A boat");
    return typingCost(page);
  };
  try {
    return await compareByTurns(
      { name: "A letter of a picture's description, with 130 styles on offer", peer: "with none", runs: 6 },
      () => costWith({ style_config: { value: styles[0], options: styles } }),
      () => costWith({}),
    );
  } finally {
    await close();
  }
}
