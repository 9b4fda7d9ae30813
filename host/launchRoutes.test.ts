import { expect, test } from "vitest";
import { startTestHost } from "./testHost";

test("the app's icon speaks the phone's language", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const manifestIn = async (languages: string) => {
    const answer = await fetch(`${host.url}/manifest.webmanifest`, { headers: { "accept-language": languages } });
    const { lang, dir, shortcuts } = await answer.json();
    return [lang, dir, shortcuts[0].name];
  };
  expect(await manifestIn("tlh, ar-EG;q=0.9, en;q=0.8")).toEqual(["ar", "rtl", "محادثة جديدة"]);
  expect(await manifestIn("*")).toEqual(["en", "ltr", "New Chat"]);
});

test("what is shared while no service worker runs leads into the app all the same", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const body = new FormData();
  body.append("files", new File(["x"], "a.txt"));
  const answer = await fetch(`${host.url}/open`, { method: "POST", body, redirect: "manual" });
  expect([answer.status, answer.headers.get("location")]).toEqual([303, "/open?share=new"]);
});
