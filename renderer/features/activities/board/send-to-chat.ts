import { useCall } from '#core/call/store.ts'
import {
  isBaladinhaChannel,
  myChannelPermissions,
  permissionAllows,
  visibleChannels,
} from '#core/entities/permissions.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { sendMessage } from '#features/chat/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { exportBoard } from '../drawing/export.ts'
import { boardDoc, useBoard } from './client.ts'

function takesPictures(channel: Channel): boolean {
  if (channel.type !== 'text' || isBaladinhaChannel(channel)) return false
  const rights = myChannelPermissions(channel.id)
  return (
    permissionAllows(rights, PERMISSIONS.SEND_MESSAGES) && permissionAllows(rights, PERMISSIONS.ATTACH_FILES)
  )
}

/** The channel that the user was in last, else the first one. */
function targetIn(serverId: string): Channel | undefined {
  const open = visibleChannels(serverId).filter(takesPictures)
  const lastId = useUi.getState().lastChannelByServer[serverId]
  return open.find(({ id }) => id === lastId) ?? open.sort((a, b) => a.position - b.position)[0]
}

export async function sendBoardToChat(): Promise<void> {
  const { channelId, serverId } = useCall.getState()
  if (!channelId) return
  const target = serverId ? targetIn(serverId) : { id: channelId, name: null }
  if (!target) return showToast('Este servidor não tem um canal de texto para mandar o quadro.')

  const { blockedSet } = useBoard.getState()
  const strokes = boardDoc.list().filter(({ u }) => !blockedSet.has(u))
  let picture: Blob
  try {
    picture = await exportBoard(strokes, 'board')
  } catch {
    return showToast('Não deu para gerar a imagem do quadro.', 'error')
  }
  const minute = new Date().toISOString().slice(0, 16).replace(/[:T]/g, '-')
  if (!sendMessage(target.id, '', [new File([picture], `quadro-${minute}.png`, { type: 'image/png' })]))
    return
  showToast(
    serverId ? `Quadro enviado em #${target.name || 'chat'}` : 'Quadro enviado na conversa',
    'success',
  )
}
