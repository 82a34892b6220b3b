import type { UserSettings } from '#shared/protocol/records.ts'

let forget: (() => void) | undefined

/** Puts the appearance settings on the page; `system` follows the computer until the next call. */
export function applyTheme({
  theme,
  fontScale,
  compactMode,
}: Pick<UserSettings, 'theme' | 'fontScale' | 'compactMode'>): void {
  const root = document.documentElement
  root.style.setProperty('--font-scale', String(fontScale))
  root.dataset.compact = String(compactMode)
  forget?.()
  forget = undefined
  if (theme !== 'system') {
    root.dataset.theme = theme
    return
  }
  const light = matchMedia('(prefers-color-scheme: light)')
  const follow = () => {
    root.dataset.theme = light.matches ? 'light' : 'dark'
  }
  follow()
  light.addEventListener('change', follow)
  forget = () => light.removeEventListener('change', follow)
}
