import { copyText } from '#core/ui/controls/copy-text.ts'
import { type ContextMenuItem, useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { confirmDeleteMessage, setPinned } from '../actions.ts'
import { withNames } from '../names.ts'
import { plainResult } from '../rolls/roll.ts'
import { replyTo } from '../targets.ts'
import type { MessageRights } from './rights.ts'

export const edit = ({ channelId, id }: Message): void =>
  useUi.getState().setEditing({ channelId, messageId: id })

export function messageMenuItems(
  message: Message,
  { canReact, canSend, canEdit, canPin, canDelete }: MessageRights,
  react: () => void,
): ContextMenuItem[] {
  const { content, id, pinned, roll, serverId } = message
  const items: ContextMenuItem[] = []
  if (canReact) items.push({ label: 'Adicionar reação', icon: 'smile', onClick: react })
  if (canSend) items.push({ label: 'Responder', icon: 'reply', onClick: () => replyTo(message) })
  if (canEdit) items.push({ label: 'Editar mensagem', icon: 'edit', onClick: () => edit(message) })
  if (canPin)
    items.push({
      label: pinned ? 'Desafixar mensagem' : 'Fixar mensagem',
      icon: 'pin',
      onClick: () => void setPinned(message, !pinned),
    })
  if (content) {
    const text = roll ? plainResult(message) : withNames(content, serverId)
    items.push({ label: 'Copiar texto', icon: 'copy', onClick: () => void copyText(text, 'Texto copiado') })
  }
  items.push({
    label: 'Copiar ID da mensagem',
    icon: 'copy',
    onClick: () => void copyText(id, 'ID da mensagem copiado'),
  })
  if (canDelete)
    items.push({
      label: 'Excluir mensagem',
      icon: 'trash',
      danger: true,
      onClick: () => confirmDeleteMessage(message),
    })
  return items
}
