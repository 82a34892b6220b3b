import { saveSettings } from '../session/settings.ts'
import { useSession } from '../session/store.ts'
import { showToast } from '../ui/store.ts'

type MuteList = 'mutedChannelIds' | 'mutedServerIds' | 'everyoneMutedServerIds'

export const isMuted = (list: MuteList, id: string): boolean =>
  (useSession.getState().settings[list] ?? []).includes(id)

/** Answers whether it is muted now, or null when that could not be saved, which the user has then been told. */
export async function toggleMuted(list: MuteList, id: string): Promise<boolean | null> {
  const ids = useSession.getState().settings[list] ?? []
  const muted = !isMuted(list, id)
  try {
    await saveSettings({ [list]: muted ? [...ids, id] : ids.filter((other) => other !== id) })
    return muted
  } catch {
    showToast('Não foi possível salvar', 'error')
    return null
  }
}
