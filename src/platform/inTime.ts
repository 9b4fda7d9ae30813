/** What the promise answers, or undefined as soon as that has taken so many ms. */
export function inTime<Answer>(promise: Promise<Answer>, limit: number): Promise<Answer | undefined> {
  return Promise.race([promise, new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), limit))]);
}
