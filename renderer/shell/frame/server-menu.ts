import { isMuted, toggleMuted } from '#core/alerts/mutes.ts'
import { myServerPermissions, permissionAllows } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { type ContextMenuItem, openModal } from '#core/ui/store.ts'
import { markChannelRead } from '#features/chat/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'

export function serverMenuItems(serverId: string): ContextMenuItem[] {
  const mine = myServerPermissions(serverId)
  const may = (...flags: bigint[]) => flags.some((flag) => permissionAllows(mine, flag))
  const { CREATE_INVITE, MANAGE_SERVER, MANAGE_ROLES, BAN_MEMBERS, VIEW_AUDIT_LOG } = PERMISSIONS
  const { MANAGE_INVITES, MANAGE_CHANNELS } = PERMISSIONS
  const isOwner = useEntities.getState().servers[serverId]?.ownerId === myId()
  const create = (type: 'text' | 'category') => () =>
    openModal({ kind: 'createChannel', serverId, parentId: null, type })

  const items: (ContextMenuItem | false)[] = [
    { label: 'Marcar como lido', onClick: () => markServerRead(serverId) },
    may(CREATE_INVITE) && {
      label: 'Convidar pessoas',
      onClick: () => openModal({ kind: 'invite', serverId, channelId: null }),
    },
    {
      label: isMuted('mutedServerIds', serverId) ? 'Reativar notificações' : 'Silenciar servidor',
      onClick: () => void toggleMuted('mutedServerIds', serverId),
    },
    may(MANAGE_SERVER, MANAGE_ROLES, BAN_MEMBERS, VIEW_AUDIT_LOG, MANAGE_INVITES) && {
      label: 'Configurações do servidor',
      onClick: () => openModal({ kind: 'serverSettings', serverId }),
    },
    may(MANAGE_CHANNELS) && { label: 'Criar canal', onClick: create('text') },
    may(MANAGE_CHANNELS) && { label: 'Criar categoria', onClick: create('category') },
    {
      label: 'Copiar ID do servidor',
      onClick: () => void copyText(serverId, 'ID do servidor copiado'),
    },
    isOwner
      ? { label: 'Excluir servidor', danger: true, onClick: () => confirmDeleteServer(serverId) }
      : { label: 'Sair do servidor', danger: true, onClick: () => leaveServer(serverId) },
  ]
  return items.filter((item) => item !== false)
}

export function markServerRead(serverId: string): void {
  const { channels, serverChannels } = useEntities.getState()
  // Together: each mark alone would redraw everything that counts what is unread.
  batch(() => {
    for (const id of serverChannels[serverId] ?? []) if (channels[id]?.type === 'text') markChannelRead(id)
  })
}

/** The owner can't leave, only delete. */
export function leaveServer(serverId: string): void {
  const server = useEntities.getState().servers[serverId]
  if (!server) return
  if (server.ownerId === myId()) return confirmDeleteServer(serverId)
  openModal({
    kind: 'confirm',
    title: `Sair de "${server.name}"`,
    body: 'Você não poderá voltar a menos que receba um novo convite.',
    confirmLabel: 'Sair do servidor',
    danger: true,
    onConfirm: () => api.delete(`/servers/${serverId}/members/@me`),
  })
}

/** Only leads to the settings: there the name has to be typed before anything is deleted. */
export function confirmDeleteServer(serverId: string): void {
  const server = useEntities.getState().servers[serverId]
  if (!server) return
  openModal({
    kind: 'confirm',
    title: `Excluir "${server.name}"?`,
    body: 'O servidor some para todo mundo, com canais, mensagens, anexos e cargos. Não tem como desfazer.',
    confirmLabel: 'Continuar',
    danger: true,
    onConfirm: () => void openModal({ kind: 'serverSettings', serverId, tab: 'danger' }),
  })
}
