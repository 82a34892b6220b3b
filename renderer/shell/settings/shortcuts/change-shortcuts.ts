import { useSession } from '#core/session/store.ts'
import { trySaveDevice } from '#core/session/try-save.ts'
import type { CustomShortcut } from '#shared/host/device-config.ts'

/** Each change is made from the newest list: another one may still be on its way to the host. */
export function changeShortcuts(change: (list: CustomShortcut[]) => CustomShortcut[]): void {
  const shortcuts = useSession.getState().device?.shortcuts
  if (shortcuts) void trySaveDevice({ shortcuts: { ...shortcuts, customList: change(shortcuts.customList) } })
}
