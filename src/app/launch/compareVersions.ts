const pattern = /^(\d+)(?:\.(\d+))?(?:\.(\d+))?(?:-([\w.-]+))?(?:\+[\w.-]+)?$/;

/** Compares two semantic versions: the result is below 0 when the first is older. Throws for other texts. */
export function compareVersions(first: string, second: string): number {
  const [a, b] = [first, second].map(read) as [Version, Version];
  return compareLists(a.numbers, b.numbers) || compareStages(a.stage, b.stage);
}

interface Version {
  readonly numbers: readonly string[];
  /** Such as "beta.2", in parts. A version with a stage is older than the same one without. */
  readonly stage: readonly string[] | undefined;
}

function read(version: string): Version {
  const [, major, minor = "0", patch = "0", stage] = pattern.exec(version) ?? [];
  if (major === undefined) throw new Error(`"${version}" is no version.`);
  return { numbers: [major, minor, patch], stage: stage?.split(".") };
}

function compareStages(a: Version["stage"], b: Version["stage"]): number {
  return a && b ? compareLists(a, b) : Number(!a) - Number(!b);
}

function compareLists(a: readonly string[], b: readonly string[]): number {
  for (const [index, part] of a.entries()) {
    const other = b[index];
    if (other === undefined) return 1;
    if (part !== other) return compareParts(part, other);
  }
  return a.length - b.length;
}

/** Numbers come before words. */
function compareParts(a: string, b: string): number {
  const [isNumber, isOtherNumber] = [/^\d+$/.test(a), /^\d+$/.test(b)];
  if (isNumber && isOtherNumber) return Number(a) - Number(b);
  return Number(isOtherNumber) - Number(isNumber) || (a < b ? -1 : 1);
}
