import type { CustomShortcut, ShortcutConfig } from './device-config.ts'

/** What opens the microphone: the user's own shortcuts for it, unless they are off. Until one has a key, the older single key. */
export function talkShortcuts({ customList, pushToTalk }: ShortcutConfig): CustomShortcut[] {
  const own = customList.filter(({ action, vk }) => action === 'ptt' && vk)
  if (own.length || !pushToTalk) return own.filter(({ enabled }) => enabled)
  return [{ id: 'legacy-ptt', action: 'ptt', enabled: true, ...pushToTalk }]
}
