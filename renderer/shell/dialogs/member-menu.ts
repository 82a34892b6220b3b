import {
  memberTopRolePosition,
  myChannelPermissions,
  myServerPermissions,
  myTopRolePosition,
  permissionAllows,
} from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { type ContextMenuItem, openModal } from '#core/ui/store.ts'
import { openDirectMessage } from '#features/chat/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Member } from '#shared/protocol/records.ts'

const DAY_S = 86_400

/** The user may act on the member: rank counts apart from permissions, and nobody outranks the owner. */
export function outranks(serverId: string, { user, roleIds }: Member): boolean {
  const ownerId = useEntities.getState().servers[serverId]?.ownerId
  if (ownerId === undefined) return false
  if (ownerId === myId()) return true
  return (
    ownerId !== user.id && myTopRolePosition(serverId) > memberTopRolePosition(serverId, user.id, roleIds)
  )
}

/** What the user may do to a member of a server. */
export function memberMenuItems(serverId: string, member: Member): ContextMenuItem[] {
  const { servers, voiceStates } = useEntities.getState()
  if (!myId() || !servers[serverId]) return []
  const userId = member.user.id
  const name = displayName(member.user, member.nickname)
  const isSelf = userId === myId()
  const isAbove = outranks(serverId, member)
  const mine = myServerPermissions(serverId)
  const may = (permission: keyof typeof PERMISSIONS) => permissionAllows(mine, PERMISSIONS[permission])
  const voice = voiceStates[userId]
  const inVoice = voice?.serverId === serverId && !isSelf && isAbove
  const mayInCall = (permission: 'MUTE_MEMBERS' | 'MOVE_MEMBERS') =>
    permissionAllows(myChannelPermissions(voice!.channelId), PERMISSIONS[permission])
  const openProfile = () => void openModal({ kind: 'profile', userId, serverId })

  const items: (ContextMenuItem | false)[] = [
    { label: 'Perfil', onClick: openProfile },
    !isSelf && { label: 'Enviar mensagem', onClick: () => void openDirectMessage(userId) },
    (isSelf ? may('CHANGE_NICKNAME') : isAbove && may('MANAGE_NICKNAMES')) && {
      label: 'Alterar apelido',
      onClick: openProfile,
    },
    may('MANAGE_ROLES') && (isAbove || isSelf) && { label: 'Gerenciar cargos', onClick: openProfile },
    inVoice &&
      mayInCall('MUTE_MEMBERS') && {
        label: voice.serverMute ? 'Remover silêncio no servidor' : 'Silenciar no servidor',
        onClick: () =>
          void api
            .post(`/voice/${voice.channelId}/members/${userId}/mute`, { mute: !voice.serverMute })
            .catch(reportError),
      },
    inVoice &&
      mayInCall('MOVE_MEMBERS') && {
        label: 'Desconectar da voz',
        onClick: () =>
          void api.post(`/voice/${voice.channelId}/members/${userId}/disconnect`).catch(reportError),
      },
    !isSelf &&
      isAbove &&
      may('KICK_MEMBERS') && {
        label: `Expulsar ${name}`,
        danger: true,
        onClick: () => confirmKick(serverId, userId, name),
      },
    !isSelf &&
      isAbove &&
      may('BAN_MEMBERS') && {
        label: `Banir ${name}`,
        danger: true,
        onClick: () => confirmBan(serverId, userId, name),
      },
    { label: 'Copiar ID do usuário', onClick: () => void copyText(userId, 'ID do usuário copiado') },
  ]
  return items.filter((item) => item !== false)
}

function confirmKick(serverId: string, userId: string, name: string): void {
  openModal({
    kind: 'confirm',
    title: `Expulsar ${name}`,
    body: 'O membro poderá voltar com um novo convite.',
    confirmLabel: 'Expulsar',
    danger: true,
    onConfirm: () => api.delete(`/servers/${serverId}/members/${userId}`),
  })
}

function confirmBan(serverId: string, userId: string, name: string): void {
  openModal({
    kind: 'confirm',
    title: `Banir ${name}`,
    body: 'O membro será removido e não poderá voltar até ser desbanido. As mensagens das últimas 24 horas também serão apagadas.',
    confirmLabel: 'Banir',
    danger: true,
    onConfirm: () => api.put(`/servers/${serverId}/bans/${userId}`, { deleteMessageSeconds: DAY_S }),
  })
}
