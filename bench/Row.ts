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

export function median(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = Math.floor(sorted.length / 2);
  return sorted.length % 2 ? sorted[middle]! : (sorted[middle - 1]! + sorted[middle]!) / 2;
}

export function held(row: Row): boolean {
  return row.atMost === undefined || (row.ratio ?? row.value) <= row.atMost;
}
