/** What a photographed question is about, as it stands in the address. */
export const MathScannerMode = { general: "general", math: "math", geometry: "geometry" } as const;
export type MathScannerMode = (typeof MathScannerMode)[keyof typeof MathScannerMode];
