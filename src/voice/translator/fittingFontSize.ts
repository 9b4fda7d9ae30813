const largest = 32;
const smallest = 20;

/** The size at which a text fits into the height, as `heightAt` measures it, or the smallest one. */
export function fittingFontSize(height: number, heightAt: (size: number) => number): number {
  if (heightAt(largest) <= height) return largest;
  let best = smallest;
  let [low, high] = [smallest, largest];
  while (low <= high) {
    const middle = (low + high) / 2;
    if (heightAt(middle) <= height) {
      best = middle;
      low = middle + 1;
    } else high = middle - 1;
  }
  return best;
}
