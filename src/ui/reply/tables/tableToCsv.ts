/** Rows of cell texts as CSV. A cell is quoted where its text would break the table. */
export function tableToCsv(rows: readonly (readonly string[])[]): string {
  const quote = (cell: string) => (/[",\r\n]/.test(cell) ? `"${cell.replaceAll('"', '""')}"` : cell);
  return rows.map((row) => row.map(quote).join(",")).join("\r\n");
}

/** Rows of cell texts to read and to select from. */
export function tableToPlainText(rows: readonly (readonly string[])[]): string {
  return rows.map((row) => row.join(",")).join("\n");
}
