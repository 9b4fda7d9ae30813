/**
 * Drops whatever is selected in the page, and does nothing without a selection object.
 */
export function clearSelection(): void {
  getSelection()?.removeAllRanges();
}
