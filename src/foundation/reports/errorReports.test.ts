/*
 * Sends real reports through the Sentry client to a local HTTP server and checks what arrives
 * there. One long test walks through the life of error reporting in order: off without an address,
 * on, fed by the log and by reportError, then closed. The order matters, because the module keeps
 * its state between the steps and later reports carry the breadcrumbs of earlier log lines.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";
import { afterAll, expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { logDebug, logError, logInfo, logWarning } from "../log/logger";
import { HandledRequestError } from "../requests/HandledRequestError";
import { RequestError } from "../requests/RequestError";
import { applyUserToErrorReports, closeErrorReporting, initErrorReporting, reportError } from "./errorReports";

/**
 * Hoisted because vi.mock moves above ordinary declarations. The test sets the address on this
 * same object later, and the next initErrorReporting reads it.
 */
const startRecord = vi.hoisted(() => ({
  debugBuild: false,
  appName: "Tessor",
  version: "1.2.3",
  buildNumber: 4,
  errorReportAddress: undefined as string | undefined,
}));
vi.mock("../startRecord", () => ({ startRecord: () => startRecord }));
vi.stubGlobal("matchMedia", () => ({ matches: true }));

interface Report {
  exception: { values: { type: string; value: string }[] };
  breadcrumbs?: { message: string; level: string }[];
  tags?: { scene?: string };
}
const reports: Report[] = [];
const server = createServer(async (request, response) => {
  // The body is an envelope of lines: its header, the header of the first item, then that item's
  // payload. Items other than events are skipped.
  const lines = (await text(request)).split("\n");
  if (lines[1]?.includes(`"type":"event"`)) reports.push(JSON.parse(lines[2]!));
  response.end("{}");
}).listen(0, "127.0.0.1");
await new Promise((resolve) => server.once("listening", resolve));
afterAll(() => server.closeAllConnections());

test("reports go to the address of the settings, with the way that led there and without private text", async () => {
  registerFakeServices();
  initErrorReporting();
  // The call before this returned without adding a log listener, so this error must appear neither
  // as a report nor as a breadcrumb.
  logError("chat", "unseen without an address");
  startRecord.errorReportAddress = `http://key@127.0.0.1:${(server.address() as AddressInfo).port}/22`;
  initErrorReporting();
  applyUserToErrorReports({ id: 7, uid: "u1", name: "Ann", email: "ann@example.com" });
  logDebug("chat", "unseen");
  logInfo("network", `REQ[1| POST] => https://api.example/api/chat{} DATA: {"text":"private"}`);
  logInfo("share", "open url https://example.com/private?x=1");
  logWarning("chat", "odd", new Error("reason"));
  logError("chat", "it broke", new TypeError("wrong"));
  // Neither this nor the next error becomes a report: shouldReportError turns down a lost
  // connection in beforeSend, and forwardLogToCrashReports never captures a HandledRequestError.
  // That leaves the TypeError and the reportError call, hence two.
  logError("chat", "lost connection", new RequestError("connection", "fetch failed"));
  logError("upload", "told the user", new HandledRequestError(30001, "too many"));
  reportError(new Error("no account at https://example.com/private/7"), "sign in fail, step3");
  await expect.poll(() => reports, { timeout: 20_000 }).toHaveLength(2);

  const [logged, inScene] = reports[0]?.tags?.scene ? reports.toReversed() : reports; // either may arrive first
  expect(logged).toMatchObject({
    level: "error",
    logger: "TessorLogger",
    message: "<chat> it broke",
    release: "Tessor@1.2.3+4",
    environment: "release",
    user: { id: "7", username: "Ann", email: "ann@example.com", data: { uid: "u1", locale: "en" } },
    tags: { uid: "u1", installer: "browser tab" },
    exception: { values: [{ type: "TypeError", value: "wrong" }] },
  });
  // An error is captured before its own breadcrumb is added, so the last three are the lines
  // logged before it.
  expect(logged?.breadcrumbs?.slice(-3)).toMatchObject([
    { level: "info", message: "<network> REQ[1| POST] => https://api.example/api/chat{} DATA: …" },
    { level: "info", message: "<share> open url https://example.com/…" },
    { level: "warning", message: "<chat> odd", data: { error: "Error: reason" } },
  ]);
  expect(inScene).toMatchObject({
    tags: { scene: "sign in fail, step3" },
    exception: { values: [{ value: "no account at https://example.com/…" }] },
  });
  expect(JSON.stringify(reports)).not.toMatch(/private|unseen/);

  closeErrorReporting();
  // A second close finds no client loading and must do no harm.
  closeErrorReporting();
  logError("chat", "after the end");
  // Gives a report sent by mistake the time to arrive.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(reports).toHaveLength(2);
});
