const MAX_LINES = 4000
/** Records of a page without a host, oldest first. */
let lines: string[] = []

/** The host's log; a page in a browser has none. */
export const hostLog = () => (typeof talvio === 'undefined' ? undefined : talvio.diag)

/** Keeps one technical record; never fails. */
export function diagLog(record: { t: string } & Record<string, unknown>): void {
  try {
    const host = hostLog()
    if (host) {
      host.log(record).catch(() => {})
      return
    }
    lines.push(JSON.stringify({ at: new Date().toISOString(), src: 'web', ...record }))
    // In one go: dropping the first line of thousands with each new one would cost more than the record.
    if (lines.length > MAX_LINES * 1.1) lines = lines.slice(-MAX_LINES)
  } catch {
    // A record is never worth a failure of what it tells about.
  }
}

/** Empties the page's own log. */
export function takeLines(): string[] {
  const taken = lines.slice(-MAX_LINES)
  lines = []
  return taken
}

export function putLinesBack(taken: readonly string[]): void {
  lines = [...taken, ...lines]
}
