import { useEntities } from '#core/entities/store.ts'
import { sendFriendRequest } from '#core/people/actions.ts'
import { saveDevice } from '#core/session/settings.ts'
import { myId, useSession } from '#core/session/store.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { type ContextMenuItem, type MenuSliderProps, openModal } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'

function saveUserVolume(userId: string, volume: number): void {
  const { device } = useSession.getState()
  if (!device) return
  const userVolumes = { ...device.audio.userVolumes, [userId]: volume }
  const apply = () => callEngine.applyUserVolume(userId)
  const saving = saveDevice({ audio: { ...device.audio, userVolumes } })
  // It counts from now on, unless it can't be saved.
  apply()
  saving.catch(reportError).finally(apply)
}

function volume(userId: string, isScreen: boolean): MenuSliderProps {
  const voice = useSession.getState().device?.audio.userVolumes[userId] ?? 1
  return {
    min: 0,
    max: 2,
    step: 0.05,
    format: formatPercent,
    value: isScreen ? callEngine.screenVolume(userId) : voice,
    onChange: (value) => {
      callEngine.setUserMuted(userId, false, isScreen)
      if (isScreen) callEngine.setScreenVolume(userId, value)
      else saveUserVolume(userId, value)
    },
  }
}

function friendship(userId: string): ContextMenuItem | false {
  const { relationships } = useEntities.getState()
  if (relationships[`friend:${userId}`] || relationships[`blocked:${userId}`]) return false
  const isPending = relationships[`incoming:${userId}`] ?? relationships[`outgoing:${userId}`]
  return isPending
    ? { label: 'Pedido de amizade pendente', disabled: true, onClick: () => {} }
    : { label: 'Adicionar como amigo', onClick: () => void sendFriendRequest(userId) }
}

type MoreItems = (userId: string, serverId: string | null) => ContextMenuItem[]
const more: MoreItems[] = []
/** For what later rooms offer to do with somebody in a call. */
export const addToStreamMenu = (items: MoreItems): void => void more.push(items)

/** What the user may do with somebody in a call, and with the screen that they share; nothing with themselves. */
export function streamMenuItems(
  userId: string,
  serverId: string | null,
  isScreen: boolean,
): ContextMenuItem[] {
  const me = myId()
  if (!me || userId === me) return []
  const isMuted = callEngine.isUserMuted(userId, isScreen)
  const isHidden = isScreen ? !callEngine.isWatching(userId) : callEngine.isVideoHidden(userId)
  const items: (ContextMenuItem | false)[] = [
    {
      label: isMuted ? 'Reativar o som' : 'Silenciar',
      onClick: () => callEngine.setUserMuted(userId, !isMuted, isScreen),
    },
    {
      label: isScreen ? 'Volume da transmissão' : 'Controle de volume',
      slider: volume(userId, isScreen),
    },
    isScreen && {
      label: 'Sair da transmissão',
      onClick: () => void callEngine.watchScreen(userId, false),
    },
    {
      label: isHidden ? 'Ativar vídeo' : 'Desativar vídeo',
      onClick: () => {
        if (isScreen) void callEngine.watchScreen(userId, isHidden)
        else callEngine.setVideoHidden(userId, !isHidden)
      },
    },
    { separator: true },
    ...more.flatMap((add) => add(userId, serverId)),
    friendship(userId),
    {
      label: 'Perfil',
      onClick: () => void openModal({ kind: 'profile', userId, serverId: serverId ?? undefined }),
    },
  ]
  return items.filter((item) => item !== false)
}
