import { api } from '#core/net/api.ts'

export interface LatestVersion {
  version: string
  /** The installer, as the release's description names it. */
  file: string
}

/** What a release's description says: `version: 1.2.3` and `path: Setup.exe`, quoted or not. */
export function readRelease(text: string): LatestVersion | null {
  const version = /^version: *['"]?([\d.]+)/m.exec(text)?.[1]
  const file = /^path: *['"]?([^'"\r\n]+)/m.exec(text)?.[1]?.trim()
  return version && file ? { version, file } : null
}

/** The newest release that the server publishes, if any. Rejects when the server can't be reached. */
export async function fetchLatestVersion(): Promise<LatestVersion | null> {
  const response = await fetch(api.url('/updates/latest.yml'), { cache: 'no-store' })
  return response.ok ? readRelease(await response.text()) : null
}

export const installerUrl = ({ file }: LatestVersion): string =>
  api.url(`/updates/${encodeURIComponent(file)}`)
