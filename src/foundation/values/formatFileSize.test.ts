import { expect, test } from "vitest";
import { formatFileSize } from "./formatFileSize";

// The unit changes only at the full power of 1024, so one byte less still reads "1024.00", and
// beyond GB the number just grows.
test.each([
  [0, "0 B"],
  [1023, "1023 B"],
  [1024, "1.00 KB"],
  [1_048_575, "1024.00 KB"],
  [1_048_576, "1.00 MB"],
  [1_073_741_823, "1024.00 MB"],
  [1_073_741_824, "1.00 GB"],
  [5_000 * 1_073_741_824, "5000.00 GB"],
])("%d bytes are %s", (bytes, size) => {
  expect(formatFileSize(bytes)).toBe(size);
});
