/*
 * Checks where the user's language goes in the address of a help page, first directly and then by
 * way of `openUrlExternally`.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { services } from "../services";
import { localizeHelpUrl } from "./localizeHelpUrl";
import { openUrlExternally } from "./webAddresses";

// The dot in front matters: a host is compared with a dot before it, so the bare `tessor.example`
// matches, too.
vi.mock("../startRecord", () => ({ startRecord: () => ({ trustedDomains: [".tessor.example"] }) }));

// `abc` has three letters and so counts as part of the page's path, while `pt-BR` is a language
// and stays.
test.each([
  ["https://tessor.example/help/faq", "https://tessor.example/help/zh-CN/faq"],
  ["https://tessor.example/help/pt-BR/faq", "https://tessor.example/help/pt-BR/faq"],
  ["https://tessor.example/help/abc/faq", "https://tessor.example/help/zh-CN/abc/faq"],
  ["https://elsewhere.example/help/faq", "https://elsewhere.example/help/faq"],
])("for a Chinese reader %s is %s", async (address, localized) => {
  registerFakeServices();
  await services.keyValueStore.writeString("locale", "zh_CN", false);
  expect(localizeHelpUrl(new URL(address)).href).toBe(localized);
});

test("help that a page of the service opens outside the app comes in the user's language, too", async () => {
  registerFakeServices();
  await services.keyValueStore.writeString("locale", "de", false);
  const open = vi.fn();
  vi.stubGlobal("open", open);
  openUrlExternally("https://tessor.example/help/faq");
  expect(String(open.mock.calls[0]![0])).toBe("https://tessor.example/help/de/faq");
});
