/** One measured figure. `atMost` bounds `ratio`, or `value` in a row without one. */
export interface Row {
  readonly name: string;
  readonly value: number;
  readonly unit: string;
  /** What the figure is compared with, measured in the same run. */
  readonly peer?: string;
  readonly peerValue?: number;
  readonly ratio?: number;
  readonly atMost?: number;
}

export function compared(row: Omit<Row, "ratio"> & { peerValue: number }): Row {
  return { ...row, ratio: row.value / row.peerValue };
}

interface Turns extends Pick<Row, "name"> {
  readonly peer: string;
  readonly runs: number;
  /** How many runs come before those. */
  readonly warmUps?: number;
  readonly atMost?: number;
}

/** Measures two times by turns, so that a busy machine slows both. */
export async function compareByTurns(
  { name, peer, runs, warmUps = 1, atMost = 1.5 }: Turns,
  measure: () => Promise<number>,
  measurePeer: () => Promise<number>,
): Promise<Row> {
  const times: [number, number][] = [];
  while (times.length < warmUps + runs) times.push([await measure(), await measurePeer()]);
  const [value, peerValue] = ([0, 1] as const).map((place) => median(times.slice(warmUps).map((run) => run[place])));
  return compared({ name, value: value!, unit: "ms", peer, peerValue: peerValue!, atMost });
}

export function median(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = Math.floor(sorted.length / 2);
  return sorted.length % 2 ? sorted[middle]! : (sorted[middle - 1]! + sorted[middle]!) / 2;
}

export function held(row: Row): boolean {
  return row.atMost === undefined || (row.ratio ?? row.value) <= row.atMost;
}
