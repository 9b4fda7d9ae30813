/*
 * Lets other programs steer the service over HTTP as tests do through Control. Each call is
 * wrapped by controlCall, which checks the caller before anything runs and puts the result into an
 * envelope.
 */
import type { Call, Calls } from "./Call";
import type { Fault, NextAnswer } from "./Control";
import { envelope, Refusal, refusalCode } from "./envelope";
import { integer, object, optionalText, text } from "./fields";

/** `Control` is for programs on this machine, not for pages: browsers name a page's origin in every POST. */
function requireLocalProgram({ request }: Call): void {
  // Accepts the loopback addresses of IPv6 and IPv4, the latter also in its IPv6 form. A
  // connection without a known address is refused.
  const isLocal = /^(::1|(::ffff:)?127\.)/.test(request.socket.remoteAddress ?? "");
  if (isLocal && !request.headers.origin) return;
  throw new Refusal(refusalCode.sessionRefused, "Only programs on this machine control the service");
}

function controlCall(run: (call: Call) => unknown) {
  return (call: Call) => {
    requireLocalProgram(call);
    // Most of these calls may return nothing; null keeps the data in the reply, where JSON would
    // drop undefined.
    return envelope(run(call) ?? null);
  };
}

export const controlCalls: Calls = {
  "POST /_control/answer_next": controlCall(({ service, body }) => service.control.answerNext(body as NextAnswer)),

  "POST /_control/fail_next": controlCall(({ service, body }) =>
    service.control.failNext(text(body, "path"), object(body, "fault") as Fault, integer(body, "times")),
  ),

  "POST /_control/revoke_sessions": controlCall(({ service, body }) =>
    service.control.revokeSessions(optionalText(body, "email")),
  ),

  "POST /_control/requests": controlCall(({ service }) => service.control.requests),

  "POST /_control/reset": controlCall(({ service }) => service.control.reset()),
};
