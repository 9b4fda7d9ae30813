/** What other parts of the app ask of the home page's input. It acts on them only while the chat tab is open. */
export type HomeInputCommand =
  | {
      readonly kind: "fill";
      readonly text?: string;
      /** Paths of the app's own files. */
      readonly files?: readonly string[];
    }
  | { readonly kind: "pickAttachments" }
  | { readonly kind: "startLiveVoice" };
