const largest = 32;
const smallest = 20;

/** Returns the largest size at which the text fits into the height, or else the smallest. `heightAt` measures it. */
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
