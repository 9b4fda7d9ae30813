interface PickOptions {
  /** Media types and extensions with their dot, as "image/*" and ".pdf". Every file without it. */
  readonly accept?: string;
  readonly multiple?: boolean;
}

/** Opens the browser's picker, which it allows right after a tap only. Answers none when the user leaves it. */
export function pickFiles({ accept = "", multiple = false }: PickOptions): Promise<readonly File[]> {
  const input = Object.assign(document.createElement("input"), { type: "file", accept, multiple });
  return new Promise((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });
}
