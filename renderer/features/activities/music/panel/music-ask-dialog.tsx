import { type ReactNode, useId, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { restartMusic, stopMusic } from '../actions.ts'

interface Closable {
  onClose: () => void
}

interface MusicAskDialogProps extends Closable {
  icon: IconName
  tone?: 'danger'
  title: string
  /** The main one last. */
  actions: { label: string; run: () => Promise<unknown> }[]
  children: ReactNode
}

function MusicAskDialog({ icon, tone, title, actions, onClose, children }: MusicAskDialogProps) {
  const [isBusy, setBusy] = useState(false)
  const text = useId()
  const answer = async (run: () => Promise<unknown>) => {
    setBusy(true)
    await run()
    onClose()
  }
  return (
    <Modal
      size="sm"
      className="music-ask"
      describedBy={text}
      onClose={isBusy ? () => {} : onClose}
      title={
        <>
          <Icon name={icon} data-tone={tone} /> {title}
        </>
      }
      footer={
        <>
          <button type="button" className="btn ghost" disabled={isBusy} onClick={onClose}>
            Cancelar
          </button>
          {actions.map(({ label, run }, at) => (
            <BusyButton
              key={label}
              className={`btn ${at < actions.length - 1 ? 'secondary' : (tone ?? '')}`}
              disabled={isBusy}
              onClick={() => answer(run)}
            >
              {label}
            </BusyButton>
          ))}
        </>
      }
    >
      <div id={text}>{children}</div>
    </Modal>
  )
}

export function RestartQuestion({ onClose }: Closable) {
  const actions = [
    { label: 'Zerar a fila', run: () => restartMusic(false) },
    { label: 'Manter a fila', run: () => restartMusic(true) },
  ]
  return (
    <MusicAskDialog icon="restart" title="Reiniciar o Bramblo Music?" actions={actions} onClose={onClose}>
      <p>
        Ele recomeça do zero para todo mundo da call: o player de cada um é recriado e quem tinha saído volta
        a ouvir. Bom para quando algo travou.
      </p>
      <p>
        <b>Manter a fila</b> recomeça a música atual do início, com a mesma fila. <b>Zerar a fila</b> começa
        vazio.
      </p>
    </MusicAskDialog>
  )
}

export function CloseQuestion({ onClose }: Closable) {
  const actions = [{ label: 'Fechar para todos', run: stopMusic }]
  return (
    <MusicAskDialog icon="power" tone="danger" title="Fechar para todos?" actions={actions} onClose={onClose}>
      <p>O Bramblo Music fecha para todo mundo da call, a fila some e ele sai da chamada.</p>
      <p>Para parar só para você, use "Sair só para mim".</p>
    </MusicAskDialog>
  )
}
