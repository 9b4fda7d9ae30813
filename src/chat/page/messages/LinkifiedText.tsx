/*
 * Splits a text at its web addresses and draws each as a link, with the text between them
 * unchanged.
 */
import { Fragment, type MouseEvent } from "react";
import { trimAddress, writtenAddress } from "../../../ui/reply/reading/writtenAddress";
import { openLink } from "../../../ui/web/openLink";

/** Plain text whose web addresses can be tapped. */
export function LinkifiedText({ text }: { text: string }) {
  let end = 0;
  const pieces = [...text.matchAll(writtenAddress)].map(({ 0: found, index }) => {
    const before = text.slice(end, index);
    const address = trimAddress(found);
    end = index + address.length;
    return (
      <Fragment key={index}>
        {before}
        <Address text={address} />
      </Fragment>
    );
  });
  return [...pieces, text.slice(end)];
}

function Address({ text }: { text: string }) {
  // Without a scheme the browser would take the address for a relative path.
  const href = /^www/i.test(text) ? `https://${text}` : text;
  const open = (event: MouseEvent) => {
    event.preventDefault();
    openLink(href, "chat");
  };
  return (
    <a href={href} onClick={open}>
      {text}
    </a>
  );
}
