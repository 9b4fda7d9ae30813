import type { PageFailure } from "../../src/ui/web/frameMessages";
import { NoAnswerInTime } from "../ask";
import { ForbiddenAddress } from "../askOutside";

/** A page that the host doesn't open for this person. */
export class PageRefusal extends Error {}

/** An address that leads on to somewhere else than this frame, such as "market:". */
export class OutsideAddress extends Error {
  readonly address: string;

  constructor(address: string) {
    super("The address is not for this frame");
    this.address = address;
  }
}

const ofCertificates = /CERT|SELF_SIGNED|UNABLE_TO_(GET|VERIFY)|ERR_(TLS|SSL)|EPROTO/;

export function failureOf(error: unknown): PageFailure {
  if (error instanceof PageRefusal) return "forbidden";
  if (error instanceof ForbiddenAddress) return "private";
  if (error instanceof NoAnswerInTime) return "silent";
  return ofCertificates.test(String((error as NodeJS.ErrnoException).code)) ? "certificate" : "unreachable";
}
