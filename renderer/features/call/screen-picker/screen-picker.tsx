import { useEffect, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { useCallDialog } from '#core/call/use-call-dialog.ts'
import { errorText } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { BusyButton, Choices, Spinner, Tabs } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import type { CaptureSource } from '#shared/host/bridge.ts'
import { callEngine } from '../door.ts'
import { nativeSoundAvailable } from '../screen/native-settings.ts'
import {
  chosenScreenQuality,
  currentScreenQuality,
  rememberScreenQuality,
  SCREEN_QUALITY,
  type ScreenQuality,
} from '../screen/presets.ts'
import { isGameWindow } from './is-game.ts'
import './screen-picker.css'

const REFRESH_MS = 4000

/** The screens and windows, with pictures that follow them. */
function useSources() {
  const [sources, setSources] = useState<CaptureSource[] | null>(null)
  const [error, setError] = useState<string | null>(null)
  useEffect(() => {
    let isOver = false
    const load = () =>
      void talvio.screen.getSources().then(
        (list) => {
          if (isOver) return
          setSources(list)
          setError(null)
        },
        (failure) => {
          if (!isOver) setError(errorText(failure))
        },
      )
    load()
    const timer = useSession.getState().appInfo?.listingAsks ? undefined : setInterval(load, REFRESH_MS)
    return () => {
      isOver = true
      clearInterval(timer)
    }
  }, [])
  return { sources, error }
}

const QUALITIES = (Object.keys(SCREEN_QUALITY) as ScreenQuality[]).map((value) => ({
  value,
  label: SCREEN_QUALITY[value].label,
  description: SCREEN_QUALITY[value].description,
}))

function soundNote(type: CaptureSource['type']): string {
  if (useSession.getState().appInfo?.nativeStreamMissing)
    return 'O componente que captura o som não está instalado neste computador: a tela vai sem som.'
  if (!nativeSoundAvailable())
    return 'Este computador não separa o som por programa (precisa do Windows 10 2004 ou mais novo): a tela vai sem som.'
  return type === 'window'
    ? 'Vai junto só o som deste programa. O som do Bramblo nunca entra.'
    : 'Vai junto o som do computador, menos o do Bramblo (a call não volta para ninguém).'
}

/** Chooses what to share, and how well. During a share it changes over. */
export function ScreenPicker() {
  const close = useCloseDialog()
  const isSharing = useCall((call) => call.screenOn)
  useCallDialog()
  const { sources, error } = useSources()
  const [type, setType] = useState<CaptureSource['type']>('screen')
  const [selected, setSelected] = useState<string | null>(null)
  const [quality, setQuality] = useState(currentScreenQuality)
  const [hasChosen, setHasChosen] = useState(() => chosenScreenQuality() !== null)
  const [basic, setBasic] = useState(false)

  const select = ({ id, name, type: kind }: CaptureSource) => {
    setSelected(id)
    if (hasChosen) return
    if (kind === 'screen') setQuality(currentScreenQuality())
    else if (isGameWindow(name)) setQuality('1080p60')
  }
  const { busy, submit } = useSubmit()
  const share = (id = selected) =>
    submit(async () => {
      if (id === null) return
      if (hasChosen) rememberScreenQuality(quality)
      await callEngine.startScreenShare(id, true, quality, basic)
      close()
    })
  const cancel = () => {
    // Or a screen that was called off while it began would be seen all the same.
    if (busy && !isSharing) void callEngine.stopScreenShare()
    close()
  }
  const shown = sources?.filter((source) => source.type === type)
  // A window may be closed while its user makes up their mind.
  const canShare = shown?.some(({ id }) => id === selected)
  return (
    <Modal
      size="lg"
      className="screen-picker"
      onClose={cancel}
      title={isSharing ? 'Trocar tela ou janela' : 'Compartilhar tela'}
      footer={
        <>
          <p className="muted small grow">{soundNote(type)}</p>
          <button type="button" className="btn secondary" onClick={cancel}>
            Cancelar
          </button>
          <BusyButton busy={busy} disabled={!canShare} onClick={() => share()}>
            {isSharing ? 'Trocar' : 'Compartilhar'}
          </BusyButton>
        </>
      }
    >
      <Tabs
        label="O que compartilhar"
        tabs={[
          { id: 'screen', label: 'Telas' },
          { id: 'window', label: 'Janelas' },
        ]}
        value={type}
        onChange={(next) => {
          setType(next)
          setSelected(null)
        }}
      />
      <Choices
        label="Qualidade da transmissão"
        choices={QUALITIES}
        value={quality}
        onChange={(next) => {
          setQuality(next)
          setHasChosen(true)
        }}
      />
      {nativeSoundAvailable() && (
        <CheckBox checked={basic} onChange={setBasic}>
          <span>
            Modo básico
            <span className="muted small">
              {' '}
              · use se a sua tela aparecer preta para os outros (mais simples, usa o processador em vez da
              placa de vídeo)
            </span>
          </span>
        </CheckBox>
      )}
      {error !== null && (
        <p className="error" role="alert">
          Não foi possível listar as fontes: {error}
        </p>
      )}
      {!sources && error === null && (
        <div className="screen-picker-loading">
          <Spinner large />
        </div>
      )}
      {shown?.length === 0 && <p className="muted">Nenhuma fonte disponível.</p>}
      <div className="screen-picker-grid">
        {shown?.map((source) => (
          <button
            key={source.id}
            type="button"
            aria-pressed={source.id === selected}
            onClick={() => select(source)}
            // A double click on what opened the dialog may end here: nobody has chosen that.
            onDoubleClick={() => source.id === selected && void share(source.id)}
          >
            <img src={source.thumbnail} alt="" draggable={false} />
            <span>
              {source.appIcon && <img src={source.appIcon} alt="" width={16} height={16} />}
              <span className="cut">{source.name}</span>
            </span>
          </button>
        ))}
      </div>
    </Modal>
  )
}
