import { api } from '#core/net/api.ts'
import { ApiError, isRefusal } from '#core/net/errors.ts'
import { myId } from '#core/session/store.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal } from '#core/ui/store.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import { useRef, useState } from 'react'
import { useMessages } from '../store.ts'
import { VIEW_ONCE_SECONDS } from './view-once-seconds.ts'

interface ViewOnceProps {
  attachment: Attachment
  state: NonNullable<Attachment['viewOnce']>
  message: Message
}

/** A picture that each person may see once, and its author not again. */
export function ViewOnceAttachment({ attachment, state, message }: ViewOnceProps) {
  if (message.author.id !== myId())
    return <ViewOnceButton attachment={attachment} state={state} message={message} />
  return (
    <div className="view-once">
      <Icon name="bomb" size={24} />
      <span>
        <b>Imagem bomba enviada</b>
        <small>{viewsText(state)}</small>
      </span>
    </div>
  )
}

export function viewsText({ views, expired }: ViewOnceProps['state']): string {
  if (expired) return 'Explodiu: o arquivo foi apagado do servidor'
  if (views === 0) return 'Ninguém abriu ainda'
  return views === 1 ? 'Aberta por 1 pessoa' : `Aberta por ${views} pessoas`
}

function ViewOnceButton({ attachment, state, message }: ViewOnceProps) {
  const [isOpening, setIsOpening] = useState(false)
  // Two clicks may come before the next redraw, and the second would find the picture gone.
  const running = useRef(false)
  const isUsed = state.opened || state.expired

  const open = async () => {
    if (running.current) return
    running.current = true
    setIsOpening(true)
    const markUsed = (expired: boolean) =>
      useMessages.getState().attachmentViewed(
        {
          messageId: message.id,
          channelId: message.channelId,
          attachmentId: attachment.id,
          userId: myId() ?? '',
          views: state.views,
          expired,
        },
        myId(),
      )
    try {
      const load = () => api.postBlob(`/attachments/${attachment.id}/view-once`)
      // A picture that the line cut off counts as unseen.
      const blob = await load().catch((error) => (isRefusal(error) ? Promise.reject(error) : load()))
      markUsed(state.expired)
      openModal({ kind: 'viewOnce', blob, name: safeFileName(attachment.filename) })
    } catch (error) {
      reportError(error)
      if (error instanceof ApiError && error.status === 410) markUsed(error.code === 'VIEW_ONCE_EXPIRED')
    } finally {
      running.current = false
      setIsOpening(false)
    }
  }
  const hint = isUsed
    ? 'Ela só podia ser vista uma vez'
    : isOpening
      ? 'Abrindo…'
      : `Clique para ver · some em ${VIEW_ONCE_SECONDS} s e não volta`
  return (
    <button type="button" className="view-once" disabled={isUsed || isOpening} onClick={() => void open()}>
      <Icon name={isUsed ? 'eyeOff' : 'bomb'} size={24} />
      <span>
        <b>{isUsed ? 'Imagem bomba aberta' : 'Imagem bomba'}</b>
        <small>{hint}</small>
      </span>
    </button>
  )
}
