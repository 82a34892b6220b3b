export interface LatestVersion {
  version: string
  /** The installer, as the release's description names it. */
  file: string
}

/** Negative when `a` is older, positive when it is newer. */
export function compareVersions(a: string, b: string): number {
  const [left, right] = [a, b].map((text) => text.split('.').map((part) => parseInt(part, 10) || 0))
  for (let at = 0; at < Math.max(left!.length, right!.length); at++) {
    const difference = (left![at] ?? 0) - (right![at] ?? 0)
    if (difference !== 0) return difference
  }
  return 0
}

/** What a release's description says: `version: 1.2.3` and `path: Setup.exe`, quoted or not. */
export function readRelease(text: string): LatestVersion | null {
  const version = /^version: *['"]?([\d.]+)/m.exec(text)?.[1]
  const file = /^path: *['"]?([^'"\r\n]+)/m.exec(text)?.[1]?.trim()
  return version && file ? { version, file } : null
}

/** The newest release that the server publishes, if any. Rejects when the server can't be reached. */
export async function fetchLatestVersion(apiUrl: string): Promise<LatestVersion | null> {
  const response = await fetch(`${apiUrl.replace(/\/+$/, '')}/api/v1/updates/latest.yml`, {
    cache: 'no-store',
  })
  return response.ok ? readRelease(await response.text()) : null
}
