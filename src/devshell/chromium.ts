import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The installed Chromium: CHROMIUM, else the first known name on PATH; undefined where there is none. */
export function installedChromium(): string | undefined {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const folders = (process.env.PATH ?? '').split(delimiter)
  return [
    process.env.CHROMIUM,
    ...names.flatMap((name) => folders.map((folder) => join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    ...['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].map((name) =>
      join(process.env[name] ?? '', 'Google/Chrome/Application/chrome.exe'),
    ),
  ].find((file) => file && existsSync(file))
}

export function findChromium(): string {
  const found = installedChromium()
  if (!found) throw new Error('Chromium is not installed (CHROMIUM can name its program)')
  return found
}
