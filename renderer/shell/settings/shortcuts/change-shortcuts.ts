import { useSession } from '#core/session/store.ts'
import { trySaveDevice } from '#core/session/try-save.ts'
import { showToast } from '#core/ui/store.ts'
import type { CustomShortcut, ShortcutConfig } from '#shared/host/device-config.ts'
import { isSameKey } from '#shared/host/talk-shortcuts.ts'
import { SHORTCUT_ACTIONS } from './shortcut-tables.ts'

/** One key does one thing: what else is on the key that was just given away goes off, and the user hears what. */
export function saveShortcuts(
  shortcuts: ShortcutConfig,
  given?: Pick<CustomShortcut, 'vk' | 'modifiers'> & { id?: string },
): void {
  const isOusted = (entry: CustomShortcut) =>
    !!given?.vk && entry.id !== given.id && entry.enabled && isSameKey(entry, given)
  for (const { action } of shortcuts.customList.filter(isOusted)) {
    const { label } = SHORTCUT_ACTIONS.find((known) => known.action === action)!
    showToast(`O atalho "${label}" usava essa tecla e foi desligado`)
  }
  const customList = shortcuts.customList.map((entry) =>
    isOusted(entry) ? { ...entry, enabled: false } : entry,
  )
  void trySaveDevice({ shortcuts: { ...shortcuts, customList } })
}

/** Each change is made from the newest list: another one may still be on its way to the host. */
export function changeShortcuts(change: (list: CustomShortcut[]) => CustomShortcut[]): void {
  const shortcuts = useSession.getState().device?.shortcuts
  if (!shortcuts) return
  const customList = change(shortcuts.customList)
  const changed = customList.find((entry) => entry.enabled && !shortcuts.customList.includes(entry))
  saveShortcuts({ ...shortcuts, customList }, changed)
}
