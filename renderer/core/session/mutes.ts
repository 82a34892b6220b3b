import { saveSettings } from './settings.ts'
import { useSession } from './store.ts'

type MuteList = 'mutedServerIds' | 'mutedChannelIds'

export const isMuted = (list: MuteList, id: string): boolean =>
  useSession.getState().settings[list].includes(id)

/** Silences a server or channel, or lets it be heard again. */
export function toggleMuted(list: MuteList, id: string): Promise<void> {
  const ids = useSession.getState().settings[list]
  return saveSettings({ [list]: ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id] })
}
