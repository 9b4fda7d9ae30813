/** What the promise resolves with, or undefined when that takes longer than `limit` ms. */
export function inTime<Answer>(promise: Promise<Answer>, limit: number): Promise<Answer | undefined> {
  return Promise.race([promise, new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), limit))]);
}
