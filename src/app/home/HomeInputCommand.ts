/** What other parts of the app can ask of the home page's input. Nothing happens while another tab is open. */
export type HomeInputCommand =
  | {
      readonly kind: "fill";
      readonly text?: string;
      /** Local files, as paths for `files.read`. */
      readonly files?: readonly string[];
    }
  | { readonly kind: "pickAttachments" }
  | { readonly kind: "startLiveVoice" };
