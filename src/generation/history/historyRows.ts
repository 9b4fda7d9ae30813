import { type GenerationHistoryItem, isVideoRun, resultPictures, runningCode } from "../engine/GenerationRecord";

/** One result, or the place of one that is on its way or has failed. */
export interface HistoryTile {
  readonly key: string;
  readonly run: GenerationHistoryItem;
  /** Which of the run's results it is, from 0. */
  readonly picture: number;
  /** Where its small picture is, or the large one when it has none. */
  readonly cover?: string | undefined;
}

/** A day's heading, or some of its tiles side by side. */
export type HistoryRow =
  { readonly key: string; readonly day: number } | { readonly key: string; readonly tiles: readonly HistoryTile[] };

const tilesInRow = 3;

/** The history by days, each of them once, with what is under way on top. `today` is when the present day began. */
export function historyRows(runs: readonly GenerationHistoryItem[], today: number): HistoryRow[] {
  const days = new Map<number, HistoryTile[]>();
  const isRunning = ({ resultCode }: GenerationHistoryItem) => resultCode === runningCode;
  for (const run of [...runs.filter(isRunning), ...runs.filter((run) => !isRunning(run))]) {
    const day = isRunning(run) ? today : dayOf(run);
    days.set(day, [...(days.get(day) ?? []), ...tilesOf(run)]);
  }
  const newestFirst = [...days].sort(([left], [right]) => right - left);
  return newestFirst.flatMap(([day, tiles]) => [{ key: String(day), day }, ...rowsOf(day, tiles)]);
}

function dayOf({ createdAt, updatedAt }: GenerationHistoryItem): number {
  return new Date(Date.parse(updatedAt || createdAt) || 0).setHours(0, 0, 0, 0);
}

function tilesOf(run: GenerationHistoryItem): HistoryTile[] {
  const pictures = run.resultCode === 0 ? resultPictures(run) : [];
  if (pictures.length === 0) return [{ key: run.id, run, picture: 0 }];
  return pictures.map(({ url, thumbnail }, picture) => {
    const cover = thumbnail ?? (isVideoRun(run) ? run.result?.thumbnailUrl : url);
    return { key: `${run.id} ${picture}`, run, picture, cover };
  });
}

/** A row is known by its place in the day, so that the days below stay where they are when something comes on top. */
function rowsOf(day: number, tiles: readonly HistoryTile[]): HistoryRow[] {
  return Array.from({ length: Math.ceil(tiles.length / tilesInRow) }, (_, row) => ({
    key: `${day} ${row}`,
    tiles: tiles.slice(row * tilesInRow, (row + 1) * tilesInRow),
  }));
}
