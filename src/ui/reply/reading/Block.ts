/** A reply as it is drawn: blocks below one another, each with text that runs in lines. */
export type Inline =
  | string
  | { readonly type: "strong" | "emphasis" | "strikethrough"; readonly children: readonly Inline[] }
  | { readonly type: "code"; readonly text: string; readonly language?: string; readonly color?: string | undefined }
  | { readonly type: "link"; readonly href: string | undefined; readonly children: readonly Inline[] }
  | { readonly type: "image"; readonly src: string; readonly alt: string }
  | { readonly type: "maths"; readonly tex: string; readonly display: boolean }
  /** The badge of a source. With an address of its own it is a link. */
  | { readonly type: "reference"; readonly number: string; readonly href?: string | undefined }
  | { readonly type: "status"; readonly status: Status }
  | { readonly type: "footnote"; readonly number: number }
  | { readonly type: "emoji"; readonly name: string }
  | { readonly type: "break" }
  | { readonly type: "typingMark" };

export type Status = "Error" | "Warning" | "Info";

export type Block =
  | { readonly type: "paragraph"; readonly content: readonly Inline[] }
  | { readonly type: "heading"; readonly level: number; readonly content: readonly Inline[] }
  | { readonly type: "quote"; readonly blocks: readonly Block[] }
  | { readonly type: "list"; readonly ordered: boolean; readonly items: readonly ListItem[] }
  | { readonly type: "code"; readonly text: string; readonly language: string }
  | { readonly type: "maths"; readonly tex: string }
  | { readonly type: "table"; readonly align: readonly Alignment[]; readonly rows: readonly Row[] }
  | { readonly type: "html"; readonly source: string }
  | { readonly type: "footnotes"; readonly notes: readonly (readonly Block[])[] }
  | { readonly type: "rule" };

export interface ListItem {
  /** Whether the box of a task is ticked. Undefined in an item that is no task. */
  readonly checked?: boolean | undefined;
  readonly blocks: readonly Block[];
}

export type Alignment = "left" | "center" | "right" | null;
/** The cells of a table's row. The first row is the header. */
export type Row = readonly (readonly Inline[])[];
