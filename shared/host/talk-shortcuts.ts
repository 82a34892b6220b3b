import type { CustomShortcut, DeviceConfig, ShortcutConfig } from './device-config.ts'

type Key = Pick<CustomShortcut, 'vk' | 'modifiers'>

export const isSameKey = (a: Key, b: Key): boolean =>
  a.vk === b.vk &&
  (['ctrl', 'alt', 'shift'] as const).every((held) => !a.modifiers?.[held] === !b.modifiers?.[held])

/** What opens the microphone: the user's own shortcuts for it, unless they are off. Until one has a key, the older single key. */
export function talkShortcuts({ customList, pushToTalk }: ShortcutConfig): CustomShortcut[] {
  const own = customList.filter(({ action, vk }) => action === 'ptt' && vk)
  if (own.length || !pushToTalk) return own.filter(({ enabled }) => enabled)
  return [{ id: 'legacy-ptt', action: 'ptt', enabled: true, ...pushToTalk }]
}

/** What the host watches. One key does one thing: the first here, so that talking comes first only in its own mode. */
export function workingList({
  audio,
  shortcuts,
}: Pick<DeviceConfig, 'audio' | 'shortcuts'>): CustomShortcut[] {
  const talk = talkShortcuts(shortcuts)
  const others = shortcuts.customList.filter((one) => !talk.includes(one))
  const list = audio.inputMode === 'ptt' ? [...talk, ...others] : [...others, ...talk]
  return list.filter((one, at) => !list.slice(0, at).some((other) => other.enabled && isSameKey(other, one)))
}
