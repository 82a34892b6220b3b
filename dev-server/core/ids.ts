const EPOCH = Date.UTC(2020, 0, 1)
let last = 0

/** Ids come from the clock, so that they keep growing when the server starts anew. */
export function newId(at = Date.now()): string {
  last = Math.max(last + 1, (at - EPOCH) * 1000)
  return String(last)
}

/** An id for something that happened at `at`, apart from the running sequence. */
export function idAt(at: number, number = 0): string {
  return String((at - EPOCH) * 1000 + number)
}
