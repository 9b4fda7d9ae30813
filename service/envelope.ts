/** What every JSON call answers when it went well. A few calls put their result beside `code` and `msg`. */
export const ok = { code: 0, msg: "ok" } as const;

export function envelope(data: unknown = null) {
  return { ...ok, data };
}

/** A call that throws it is refused: the envelope carries the code and the reason. */
export class Refusal extends Error {
  readonly code: number;

  constructor(code: number, reason: string) {
    super(reason);
    this.code = code;
  }

  get envelope() {
    return { code: this.code, msg: this.message, data: null };
  }
}

export const refusalCode = {
  badRequest: 400,
  sessionRefused: 403,
  notFound: 404,
} as const;
