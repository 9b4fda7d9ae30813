const units = ["KB", "MB", "GB"] as const;

/** "512 B", "1.00 KB". */
export function formatFileSize(bytes: number): string {
  // Below 1024 the power would be 0 or less, for which `units` has no entry.
  if (bytes < 1024) return `${bytes} B`;
  const power = Math.min(units.length, Math.floor(Math.log2(bytes) / 10));
  return `${(bytes / 1024 ** power).toFixed(2)} ${units[power - 1]}`;
}
