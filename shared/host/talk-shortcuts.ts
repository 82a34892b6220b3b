import type { CustomShortcut, ShortcutConfig } from './device-config.ts'

/** What opens the microphone: the user's own shortcuts for it that are on and have a key. Without any of their own, the older single key. */
export function talkShortcuts({ customList, pushToTalk }: ShortcutConfig): CustomShortcut[] {
  const own = customList.filter(({ action }) => action === 'ptt')
  if (own.length || !pushToTalk) return own.filter(({ enabled, vk }) => enabled && vk)
  return [{ id: 'legacy-ptt', action: 'ptt', enabled: true, ...pushToTalk }]
}
