import type { CustomShortcut, ShortcutConfig } from './device-config.ts'

/** What opens the microphone: the user's own shortcuts for it that are on and have a key, or else the older single key. */
export function talkShortcuts({ customList, pushToTalk }: ShortcutConfig): CustomShortcut[] {
  const own = customList.filter(({ action, enabled, vk }) => action === 'ptt' && enabled && vk)
  if (own.length || !pushToTalk) return own
  return [{ id: 'legacy-ptt', action: 'ptt', enabled: true, ...pushToTalk }]
}
