import { logWarning } from "../../foundation/log/logger";
import type { ProofOpening } from "./frameMessages";
import { askHost } from "./frameRequests";

/** The shortest time between two proofs, in ms. Some pages would want one again and again. */
const pause = 2000;
let isUnderWay = false;

/** Some pages have so many cookies that the browser drops the proof by which the host knows it. */
export function renewProof(): void {
  if (isUnderWay) return;
  isUnderWay = true;
  fetchProof().catch((error) => logWarning("TsWebView", "the proof can't be had", error));
  setTimeout(() => {
    isUnderWay = false;
  }, pause);
}

async function fetchProof(): Promise<void> {
  const response = await askHost("POST", "/pages/proof");
  if (!response.ok) throw new Error(`The host refuses it: ${response.status}`);
  const frame = document.createElement("iframe");
  frame.hidden = true;
  frame.src = ((await response.json()) as ProofOpening).address;
  frame.onload = () => frame.remove();
  document.body.append(frame);
}
