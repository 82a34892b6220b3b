import { type FormEvent, type ReactNode, useEffect, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { BusyButton, Field, Slider, TextInput, Toggle } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { showToast } from '#core/ui/store.ts'
import {
  activeFxName,
  callEngine,
  useVoiceFx,
  VOICE_FX_LIMITS,
  VOICE_FX_PRESETS,
  voiceFxActions,
} from '#features/call/index.ts'
import './voice-fx-panel.css'

const formatPitch = (semitones: number) =>
  semitones > 0 ? `+${semitones}` : semitones ? String(semitones) : 'normal'
const SHARE = { min: 0, max: 1, step: 0.05, format: formatPercent }

const VOICE_FX_SLIDERS = [
  { param: 'pitch', label: 'Tom (grave ↔ agudo)', min: -12, max: 12, step: 1, format: formatPitch },
  { param: 'robot', label: 'Robô', ...SHARE },
  { param: 'radio', label: 'Rádio velho', ...SHARE },
  { param: 'echo', label: 'Eco', ...SHARE },
  { param: 'cave', label: 'Caverna', ...SHARE },
] as const

export function VoiceFxPanel() {
  const block = useVoiceFx((fx) => fx.block)
  useEffect(() => () => void callEngine.hearFx(false), [])
  return (
    <Modal title="Efeitos de voz" className="voice-fx-panel">
      <Toggle
        checked={block}
        onChange={voiceFxActions.setBlock}
        label="Bloquear efeitos de voz"
        description="Ligado: você não ouve os efeitos dos outros (escuta a voz normal de cada um) e também não usa os seus. Vale na hora, sem sair da call."
      />
      <fieldset disabled={block}>
        <PowerRow />
        <h3>Efeitos prontos e os seus</h3>
        <EffectCards />
        <h3>Ajuste na hora</h3>
        <EffectSliders />
        <SaveRow />
      </fieldset>
      <HearRow />
    </Modal>
  )
}

function Row({
  on,
  title,
  text,
  children,
}: {
  on: boolean
  title: string
  text: string
  children: ReactNode
}) {
  return (
    <div className="voice-fx-row" data-on={on || undefined}>
      <div className="grow">
        <b>{title}</b>
        <p>{text}</p>
      </div>
      {children}
    </div>
  )
}

function PowerRow() {
  const name = useVoiceFx(activeFxName)
  const block = useVoiceFx((fx) => fx.block)
  const title = block ? 'Bloqueado: sua voz normal' : name ? `Ligado: ${name}` : 'Desligado: sua voz normal'
  return (
    <Row
      on={name !== null}
      title={title}
      text="Todo mundo da call ouve com o efeito. Fica ligado até você desligar."
    >
      <button
        type="button"
        className={name ? 'btn danger' : 'btn'}
        onClick={() => voiceFxActions.toggle(!name)}
      >
        {name ? 'Desligar' : 'Ligar'}
      </button>
    </Row>
  )
}

function EffectCards() {
  const { on, saved } = useVoiceFx((fx) => ({ on: fx.on, saved: fx.mine }))
  return (
    <ul className="voice-fx-cards">
      {[...VOICE_FX_PRESETS, ...saved].map(({ id, name, mine }) => (
        <li key={id}>
          <button
            type="button"
            aria-pressed={on === id}
            onClick={() => (on === id ? voiceFxActions.toggle(false) : voiceFxActions.pick(id))}
          >
            <Icon name={mine ? 'sparkle' : 'voiceFx'} size={16} />
            <span title={name}>{name}</span>
          </button>
          {mine && (
            <IconButton
              icon="x"
              size={12}
              label={`Apagar ${name}`}
              title={`Apagar "${name}"`}
              onClick={() => voiceFxActions.remove(id)}
            />
          )}
        </li>
      ))}
    </ul>
  )
}

function EffectSliders() {
  const draft = useVoiceFx((fx) => fx.draft)
  return VOICE_FX_SLIDERS.map(({ param, label, ...range }) => (
    <Field key={param} label={label}>
      <Slider
        {...range}
        value={draft[param]}
        onChange={(value) => voiceFxActions.tweak({ [param]: value })}
      />
    </Field>
  ))
}

function SaveRow() {
  const count = useVoiceFx((fx) => fx.mine.length)
  const [name, setName] = useState('')
  const isFull = count >= VOICE_FX_LIMITS.SAVED
  const save = (event: FormEvent) => {
    event.preventDefault()
    const refusal = voiceFxActions.save(name)
    if (refusal) return showToast(refusal, 'error')
    setName('')
    showToast('Efeito salvo', 'success')
  }
  return (
    <form className="voice-fx-save" onSubmit={save}>
      <TextInput
        value={name}
        maxLength={VOICE_FX_LIMITS.NAME_MAX}
        aria-label="Nome do efeito"
        placeholder={isFull ? `Limite de ${VOICE_FX_LIMITS.SAVED} salvos` : 'Nome para salvar este ajuste'}
        disabled={isFull}
        onChange={(event) => setName(event.currentTarget.value)}
      />
      <button type="submit" className="btn secondary" disabled={isFull || !name.trim()}>
        Salvar ({count}/{VOICE_FX_LIMITS.SAVED})
      </button>
    </form>
  )
}

function HearRow() {
  const { hearing, block } = useVoiceFx((fx) => ({ hearing: fx.hearing, block: fx.block }))
  const isConnected = useCall((call) => call.status === 'connected')
  const toggle = async () => {
    const runs = await callEngine.hearFx(!hearing)
    if (!hearing && !runs) showToast('Entre numa call para testar a sua voz.')
  }
  return (
    <Row
      on={hearing}
      title={hearing ? 'Você está se ouvindo' : 'Testar: ouvir a própria voz'}
      text="Enquanto testa, seu microfone e o som da call ficam desligados. Ao parar (ou fechar), voltam como estavam."
    >
      {/* A test that runs can always be stopped: it keeps the user muted and deaf. */}
      <BusyButton
        className={hearing ? 'btn danger' : 'btn secondary'}
        disabled={!hearing && (!isConnected || block)}
        onClick={() => toggle()}
      >
        <Icon name={hearing ? 'micOff' : 'headphones'} size={18} />
        {hearing ? 'Parar' : 'Me ouvir'}
      </BusyButton>
    </Row>
  )
}
