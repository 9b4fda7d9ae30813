interface PickOptions {
  /** Media types and extensions with their dot, such as "image/*" and ".pdf". Without it any file can be picked. */
  readonly accept?: string;
  readonly multiple?: boolean;
}

/** In ms. When a second picker is asked for sooner than this, the user has tapped twice. */
const hastyTap = 1000;
const noTap = Number.NEGATIVE_INFINITY;
/** When the picker that is open now was opened. */
let openSince = noTap;

/**
 * Opens the browser's file picker, which browsers allow only right after a tap. Returns no files when the user cancels,
 * nor for the second tap of two, after which the browser would open another picker.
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
