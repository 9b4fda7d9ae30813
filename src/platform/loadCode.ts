/** How long to wait before each further try, in ms. */
const waits = [100, 1000];

/** Loads a part of the app. It is many files, of which a bad network loses one now and then. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T> {
  for (const wait of waits) {
    try {
      return await load();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, wait));
    }
  }
  return load();
}
