import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { services } from "../../foundation/services";
import { localizeHelpUrl } from "./localizeHelpUrl";

vi.mock("../../foundation/startRecord", () => ({ startRecord: () => ({ trustedDomains: [".tessor.example"] }) }));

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
