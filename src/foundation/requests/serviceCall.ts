import { type Codec, type FieldsOf, record } from "../record";
import { services } from "../services";
import type { BriskClientMethodType } from "./ApiClient";
import type { ApiResult } from "./ApiResult";

type Fields = Readonly<Record<string, Codec<unknown>>>;

interface Call<F extends Fields, Reply> {
  /** The query of a GET, the JSON body of every other method: names and kinds, as a record has them. */
  readonly fields?: F;
  /** Reads the reply's `data`. Without a reader the call succeeds without data. */
  readonly reply?: Pick<Codec<Reply>, "read">;
  /** Reads the whole reply, where the service puts something beside `data`. */
  readonly wholeReply?: Pick<Codec<Reply>, "read">;
  /** The reply has a `longId`. */
  readonly hasLongIds?: true;
  /** How long the service may stay silent, in ms. */
  readonly timeout?: number;
  /** It refreshes or reports something by itself, so what the user asks for goes first. */
  readonly inBackground?: true;
}

type Arguments<F extends Fields> = Record<never, never> extends FieldsOf<F> ? [values?: FieldsOf<F>] : [FieldsOf<F>];

/**
 * Declares a call to the service, once in the app:
 *
 *   export const getBotDetail = serviceCall("POST", "/custom_bot/get_bot_detail", { fields: { uid: text }, reply: CustomBot });
 *   const reply = await getBotDetail({ uid });
 */
export function serviceCall<F extends Fields = Record<never, never>, Reply = undefined>(
  method: BriskClientMethodType,
  path: string,
  { fields, reply, wholeReply, hasLongIds, timeout, inBackground }: Call<F, Reply> = {},
): (...values: Arguments<F>) => Promise<ApiResult<Reply>> {
  const parameters = fields && record(path, fields);
  return (...[values]) =>
    services.apiClient.executeRequest(method, path, {
      parameters: parameters?.write((values ?? {}) as FieldsOf<F>) as object | undefined,
      convert: (whole) => (wholeReply ? wholeReply.read(whole) : reply?.read(whole.data)) as Reply,
      hasLongIds,
      timeout,
      inBackground,
    });
}
