import { isMuted, toggleMuted } from '#core/alerts/mutes.ts'
import { myChannelPermissions, permissionAllows } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { type ContextMenuItem, openModal } from '#core/ui/store.ts'
import { markChannelRead } from '#features/chat/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { textFirst } from '#core/entities/channel-order.ts'

export function channelMenuItems(channel: Channel): ContextMenuItem[] {
  const { id: channelId, serverId = '', type } = channel
  const mine = myChannelPermissions(channelId)
  const isCategory = type === 'category'
  const items: ContextMenuItem[] = []
  if (type === 'text') items.push({ label: 'Marcar como lido', onClick: () => markChannelRead(channelId) })
  if (!isCategory && permissionAllows(mine, PERMISSIONS.CREATE_INVITE))
    items.push({
      label: 'Convidar pessoas',
      onClick: () => openModal({ kind: 'invite', serverId, channelId }),
    })
  if (type === 'text')
    items.push({
      label: isMuted('mutedChannelIds', channelId) ? 'Reativar notificações' : 'Silenciar canal',
      onClick: () => void toggleMuted('mutedChannelIds', channelId),
    })
  if (permissionAllows(mine, PERMISSIONS.MANAGE_CHANNELS)) {
    const create = (kind: 'text' | 'voice') => () =>
      openModal({ kind: 'createChannel', serverId, parentId: channelId, type: kind })
    items.push(
      {
        label: isCategory ? 'Editar categoria' : 'Editar canal',
        onClick: () => openModal({ kind: 'channelSettings', channelId }),
      },
      { label: 'Mover para cima', onClick: () => void moveChannel(channel, -1) },
      { label: 'Mover para baixo', onClick: () => void moveChannel(channel, 1) },
    )
    if (isCategory)
      items.push(
        { label: 'Criar canal de texto aqui', onClick: create('text') },
        { label: 'Criar canal de voz aqui', onClick: create('voice') },
      )
    items.push({
      label: isCategory ? 'Excluir categoria' : 'Excluir canal',
      danger: true,
      onClick: () => confirmDeleteChannel(channel),
    })
  }
  items.push({ label: 'Copiar ID do canal', onClick: () => void copyText(channelId, 'ID do canal copiado') })
  return items
}

function confirmDeleteChannel({ id, type, name }: Channel): void {
  openModal({
    kind: 'confirm',
    title: `${type === 'category' ? 'Excluir categoria' : 'Excluir canal'} "${name}"`,
    body:
      type === 'text'
        ? 'Todas as mensagens e anexos do canal serão apagados permanentemente.'
        : 'Esta ação não pode ser desfeita.',
    confirmLabel: 'Excluir',
    danger: true,
    onConfirm: () => api.delete(`/channels/${id}`),
  })
}

/**
 * Swaps a channel with its neighbour in the list. By position alone that may be a channel of the other type, which is
 * shown elsewhere, and nothing would seem to happen. The lists change when the server tells of the new positions.
 */
export async function moveChannel(channel: Channel, delta: 1 | -1): Promise<void> {
  const { channels, serverChannels } = useEntities.getState()
  const isCategory = channel.type === 'category'
  const siblings = (serverChannels[channel.serverId ?? ''] ?? [])
    .map((id) => channels[id]!)
    .filter(
      ({ type, parentId }) =>
        (type === 'category') === isCategory && (parentId ?? null) === (channel.parentId ?? null),
    )
    .sort(textFirst)
  const at = siblings.findIndex(({ id }) => id === channel.id)
  const neighbour = siblings[at + delta]
  if (at < 0 || !neighbour) return
  siblings[at + delta] = siblings[at]!
  siblings[at] = neighbour
  try {
    await api.patch(
      `/servers/${channel.serverId}/channels/positions`,
      siblings.map(({ id }, position) => ({ id, position })),
    )
  } catch (error) {
    reportError(error)
  }
}
