import { useEffect } from 'react'
import { usePerson } from '#core/people/person.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { formatFullDateTime, formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { isGifLink } from '#shared/links.ts'
import { retryPending } from '../delivery.ts'
import { markdownContext } from '../markdown-context.ts'
import { MarkdownText } from '../markdown-text.tsx'
import { type PendingSend, useMessages } from '../store.ts'
import { goOnWriting } from './list-keys.ts'
import { GifPicture } from './message-body.tsx'
import { useMessagePlace } from './message-place.ts'
import { roleStyle } from './message-row.tsx'

interface PendingRowProps {
  entry: PendingSend
  /** Stands as it will when it has arrived, so that nothing moves then. */
  grouped: boolean
  /** Until something else has happened. */
  waitsFor: string | false
}

/** A message on its way, or one that didn't get there. */
export function PendingRow({ entry, grouped, waitsFor }: PendingRowProps) {
  const { serverId, me = '' } = useMessagePlace()
  const own = useSession((s) => s.user)
  const person = usePerson(me, serverId)
  const user = person.user ?? own
  const { nonce, status, progress, error, createdAt } = entry
  useEffect(() => (status === 'failed' ? goOnWriting : undefined), [status])
  const state = grouped ? 'message pending grouped continued' : 'message pending'
  return (
    <article
      className={status === 'failed' ? `${state} failed` : state}
      style={roleStyle(person)}
      tabIndex={-1}
    >
      <div className="message-gutter">
        {!grouped && (
          <span className="message-avatar">
            <UserAvatar user={user} size={40} />
          </span>
        )}
      </div>
      <div className="message-main">
        {!grouped && (
          <header className="message-head">
            <span className="message-author role">{displayName(user, person.nickname)}</span>
            <time title={formatFullDateTime(createdAt)}>{formatWhen(createdAt)}</time>
          </header>
        )}
        <PendingBody {...entry} serverId={serverId} />
        {waitsFor && <p className="small">Aguardando {waitsFor}…</p>}
        {status === 'uploading' && <UploadBar progress={progress} />}
        {status === 'failed' && (
          <p className="message-failure" role="alert">
            Falha ao enviar: {error?.replace(/\.$/, '')}.{' '}
            <BusyButton className="link" onClick={() => retryPending(nonce)}>
              Tentar novamente
            </BusyButton>{' '}
            ·{' '}
            <BusyButton className="link" onClick={() => useMessages.getState().removePending(nonce)}>
              Descartar
            </BusyButton>
          </p>
        )}
      </div>
    </article>
  )
}

function PendingBody({
  content,
  stickerId,
  files,
  viewOnce,
  serverId,
}: PendingSend & { serverId: string | undefined }) {
  const names = files.map(({ name }) => safeFileName(name)).join(', ')
  return (
    <>
      {isGifLink(content) ? (
        <GifPicture src={content.trim()} />
      ) : (
        content && (
          <div className="message-text">
            <MarkdownText content={content} ctx={markdownContext(serverId)} />
          </div>
        )
      )}
      {!content && stickerId && <p className="message-text">Enviando figurinha…</p>}
      {!stickerId && names && (
        <p className="message-text">
          {viewOnce ? '💣' : '📎'} {names}
        </p>
      )}
    </>
  )
}

function UploadBar({ progress }: { progress: number }) {
  const percent = Math.round(progress * 100)
  return (
    <div
      className="upload-bar"
      role="progressbar"
      aria-label="Enviando arquivos"
      aria-valuenow={percent}
      aria-valuemin={0}
      aria-valuemax={100}
    >
      <span style={{ width: `${percent}%` }} />
    </div>
  )
}
