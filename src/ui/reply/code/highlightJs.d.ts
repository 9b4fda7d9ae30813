// The package's own types bring those of a page into the worker.
declare module "highlight.js/lib/common" {
  const hljs: {
    getLanguage(name: string): object | undefined;
    registerLanguage(name: string, language: unknown): void;
    highlight(code: string, options: { language: string; ignoreIllegals: boolean }): { readonly value: string };
  };
  export default hljs;
}

declare module "highlight.js/lib/languages/*" {
  const language: unknown;
  export default language;
}
