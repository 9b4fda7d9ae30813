import type { MouseEvent } from "react";
import { openUrlExternally } from "../../../foundation/requests/webAddresses";

/** The marks behind an address belong to the sentence. */
const address = /((?:https?:\/\/|www\.)[^\s<>"]*[^\s<>".,:;!?'()[\]{}])/i;

/** Plain text whose web addresses can be tapped. */
export function LinkifiedText({ text }: { text: string }) {
  // Every second piece is an address.
  return text.split(address).map((piece, index) => {
    if (index % 2 === 0) return piece;
    const href = /^www/i.test(piece) ? `https://${piece}` : piece;
    const open = (event: MouseEvent) => {
      event.preventDefault();
      openUrlExternally(href);
    };
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text never move
      <a key={index} href={href} onClick={open}>
        {piece}
      </a>
    );
  });
}
