const ANSWER_LIMIT_MS = 30_000

/** For requests that others wait for: one that is never answered counts as failed. */
export const deadline = (): AbortSignal => AbortSignal.timeout(ANSWER_LIMIT_MS)
