/** HTML that needs no more escaping. */
export class Html {
  readonly source: string;

  constructor(source: string) {
    this.source = source;
  }
}

const escapes: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };

/** Texts put into the template are escaped; HTML and lists of it go in as they are. */
export function html(parts: TemplateStringsArray, ...values: readonly (string | Html | readonly Html[])[]): Html {
  const sources = values.map((value) =>
    typeof value === "string"
      ? value.replace(/[&<>"]/g, (character) => escapes[character]!)
      : [value].flat().reduce((all, { source }) => all + source, ""),
  );
  return new Html(String.raw({ raw: parts }, ...sources));
}
