import { ValueStream } from "../platform/ValueStream";

/**
 * One account's stay in the app: from its sign-in, or the start of the app, until it is left. All that belongs to it
 * ends with it. While nobody is signed in there is one too, without a uid.
 */
export class Account {
  readonly uid: string;
  /** Its services by name, as far as somebody has asked for them. */
  readonly services = new Map<string, unknown>();
  readonly #ending = new AbortController();

  constructor(uid: string) {
    this.uid = uid;
  }

  get lifetime(): AbortSignal {
    return this.#ending.signal;
  }

  get hasEnded(): boolean {
    return this.lifetime.aborted;
  }

  /** Resolves when everything that belonged to the account has been closed. */
  async end(): Promise<void> {
    this.#ending.abort();
    await Promise.allSettled([...this.services.values()].map(async (service) => (service as Disposable).dispose?.()));
  }
}

interface Disposable {
  dispose?(): unknown;
}

export const currentAccount = new ValueStream(new Account(""));

/** From here on `services` are this account's. The former one, if it is another, ends. */
export async function enterAccount(uid: string): Promise<void> {
  const former = currentAccount.value;
  if (former.uid === uid) return;
  currentAccount.set(new Account(uid));
  await former.end();
}

/** For what belongs to the current account without being one of its services, such as the model of an open call. */
export function disposeWithAccount(part: { readonly lifetime: AbortSignal; dispose(): void }): void {
  currentAccount.value.lifetime.addEventListener("abort", () => part.dispose(), { signal: part.lifetime });
}
