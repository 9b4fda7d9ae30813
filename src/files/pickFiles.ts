interface PickOptions {
  /** Media types and extensions with their dot, as "image/*" and ".pdf". Every file without it. */
  readonly accept?: string;
  readonly multiple?: boolean;
}

/** A picker that was asked for so soon after the last one, in ms, comes from the second tap of two. */
const hastyTap = 1000;
const noTap = Number.NEGATIVE_INFINITY;
/** Since when the user has a picker before them. */
let openSince = noTap;

/**
 * Opens the browser's picker, which it allows right after a tap only. Returns none when the user leaves it, and to the
 * second tap of two, for which the browser would open another one afterwards.
 */
export function pickFiles({ accept = "", multiple = false }: PickOptions): Promise<readonly File[]> {
  if (performance.now() - openSince < hastyTap) return Promise.resolve([]);
  openSince = performance.now();
  const input = Object.assign(document.createElement("input"), { type: "file", accept, multiple });
  return new Promise<readonly File[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  }).finally(() => {
    openSince = noTap;
  });
}
