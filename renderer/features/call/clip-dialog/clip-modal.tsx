import { useEffect, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { errorText } from '#core/net/errors.ts'
import { isInBrowser } from '#core/session/store.ts'
import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { formatBytes } from '#core/text/file-sizes.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { useUnsaved } from '#core/ui/controls/use-draft.ts'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { showToast } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'
import { callClipFileName } from './clip-file-name.ts'
import './clip-modal.css'

/** A clip that is there at once would only flash its waiting screen. */
const WAIT_AT_LEAST_MS = 700

interface Clip {
  blob: Blob
  url: string
  seconds: number
  name: string
}
type State = { clip: Clip } | { error: string } | null

function useClip(): State {
  const [state, setState] = useState<State>(null)
  useEffect(() => {
    let isOver = false
    let url: string | undefined
    const make = async () => {
      const pause = new Promise((done) => setTimeout(done, WAIT_AT_LEAST_MS))
      const { blob, seconds } = await callEngine.makeClip()
      await pause
      if (isOver) return
      url = URL.createObjectURL(blob)
      setState({ clip: { blob, url, seconds, name: callClipFileName() } })
    }
    make().catch((error: unknown) => {
      if (!isOver) setState({ error: errorText(error) })
    })
    return () => {
      isOver = true
      if (url) URL.revokeObjectURL(url)
    }
  }, [])
  return state
}

/** The last minute as a film: look at it, keep it, or send it to the call. */
export function ClipModal() {
  const state = useClip()
  const close = useCloseDialog()
  if (state && 'clip' in state) return <ReadyClip {...state.clip} />
  return (
    <Modal
      title="Clipe do Bramblo"
      footer={
        <button type="button" className="btn secondary" onClick={close}>
          Fechar
        </button>
      }
    >
      <div className="clip-waiting" role="status">
        {state ? (
          <>
            <Mascot mood="surpreso" size={120} />
            <h3>Não deu para fazer o clipe</h3>
            <p>{state.error}</p>
          </>
        ) : (
          <>
            <Mascot mood="falando" size={130} />
            <h3>Montando seu clipe…</h3>
            <div className="clip-progress" />
            <p className="muted">O Tuvico está juntando o último minuto do Bramblo, aqui no seu PC.</p>
          </>
        )}
      </div>
    </Modal>
  )
}

/** Enter, pressed a moment too late, must not discard the clip. */
const takeFocus = (link: HTMLAnchorElement | null) => link?.focus()

const SEND_LABELS = { idle: 'Mandar para a call', sending: 'Enviando…', sent: 'Enviado para a call' }

function ReadyClip({ blob, url, seconds, name }: Clip) {
  const close = useCloseDialog()
  const isConnected = useCall((call) => call.status === 'connected')
  const [sending, setSending] = useState<keyof typeof SEND_LABELS>('idle')
  const [saved, setSaved] = useState(false)
  useUnsaved(!saved && sending !== 'sent')
  // Saving ends in the system's own question, which can be cancelled.
  useEffect(() => {
    if (isInBrowser()) return
    return talvio.onDownload((of, outcome) => {
      if (of === url && outcome === 'completed') setSaved(true)
    })
  }, [url])
  const send = async () => {
    setSending('sending')
    try {
      await callEngine.shareClip(blob, name, seconds)
      setSending('sent')
    } catch (error) {
      setSending('idle')
      showToast(errorText(error), 'error')
    }
  }
  return (
    <Modal
      title="Clipe do Bramblo"
      footer={
        <>
          <button type="button" className="btn ghost" onClick={close}>
            <Icon name="trash" size={18} />
            {saved ? 'Fechar' : 'Descartar'}
          </button>
          <button
            type="button"
            className="btn secondary"
            title={
              isConnected
                ? 'Quem está na call recebe um aviso e decide se baixa'
                : 'Entre numa call para mandar o clipe'
            }
            disabled={sending !== 'idle' || !isConnected}
            onClick={() => void send()}
          >
            <Icon name={sending === 'sent' ? 'check' : 'users'} size={18} />
            {SEND_LABELS[sending]}
          </button>
          <a
            ref={takeFocus}
            className="btn"
            href={url}
            download={name}
            onClick={() => isInBrowser() && setSaved(true)}
          >
            <Icon name="download" size={18} />
            {saved ? 'Salvar de novo' : 'Salvar no PC'}
          </a>
        </>
      }
    >
      <video
        className="clip-video"
        aria-label="Clipe"
        src={url}
        controls
        muted
        autoPlay
        playsInline
        onPlay={({ currentTarget }) => void playOnChosenOutput(currentTarget)}
      />
      <p className="muted small">
        {seconds} s · {formatBytes(blob.size)} · MP4 ·{' '}
        {sending === 'sent'
          ? 'mandado direto para a turma da call (o servidor não guarda nada).'
          : 'fica só no seu computador, a não ser que você mande para a call.'}
      </p>
    </Modal>
  )
}
