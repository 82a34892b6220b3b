import { useCall } from '#core/call/store.ts'
import { Slider, Toggle } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { setKaraokeMic } from '../client.ts'
import { EAR_DOWNLOAD_NOTE, HeardLine } from '../heard-line.tsx'
import type { ScreenProps } from '../parts.tsx'
import { setKaraokeVolume } from '../player.ts'
import { useKaraoke } from '../store.ts'
import './mic-panel.css'

const NUDGE_STEP = 0.5

export function MicPanel({ view: { singers, song }, me }: ScreenProps) {
  return (
    <Panel className="mic-panel">
      {singers.includes(me) ? <Microphone /> : <Watching />}
      <div className="mic-panel-controls">
        <MusicVolume />
        {song?.synced && <LyricControls />}
        <p className="karaoke-note roomy">
          <Icon name="headphones" size={13} /> Use fone: sem ele, o microfone ouve a música.
        </p>
      </div>
    </Panel>
  )
}

function Microphone() {
  const { ear, earErr, mic } = useKaraoke(({ ear, earErr, mic }) => ({ ear, earErr, mic }))
  const isMuted = useCall((call) => call.muted)
  const [title, note] = micTexts(ear, earErr, mic)
  return (
    <>
      <div className="mic-switch" data-ear={ear} data-on={mic}>
        <LevelRings />
        <button
          type="button"
          aria-label={mic ? 'Desligar o microfone do karaokê' : 'Ligar o microfone do karaokê'}
          title={note}
          onClick={() => setKaraokeMic(!mic)}
        >
          <Icon name={mic ? 'mic' : 'micOff'} size={30} />
        </button>
      </div>
      <b>{title}</b>
      <p className={ear === 'error' ? 'error' : 'karaoke-note roomy'}>{note}</p>
      {ear !== 'error' && <Hearing isMuted={isMuted && mic} />}
    </>
  )
}

const Hearing = ({ isMuted }: { isMuted: boolean }) => (
  <>
    {isMuted && <p className="mic-muted">Você está mudo na call: só a nota está ouvindo</p>}
    <HeardLine>ouvindo</HeardLine>
    <p className="karaoke-note roomy">
      <Icon name="history" size={13} /> Cada trecho é ouvido de novo, com calma, logo depois que passa: as
      palavras podem ficar verdes uns segundos depois.
    </p>
  </>
)

function micTexts(ear: string, error: string | null, isOn: boolean): [title: string, note: string] {
  if (ear === 'loading') return ['Preparando o ouvido...', EAR_DOWNLOAD_NOTE]
  if (ear === 'error') return ['Sem reconhecimento', error ?? '']
  if (!isOn) return ['Microfone do karaokê desligado', 'O que você cantar agora não conta.']
  return [
    'Microfone do karaokê ligado',
    'Só conta para a nota. O mudo da call não desliga isto, e desligar aqui não muda nada na call.',
  ]
}

function LevelRings() {
  const level = useKaraoke(({ lvl }) => lvl)
  return <span className="mic-rings" style={cssVars({ level })} />
}

function Watching() {
  return (
    <>
      <Icon name="eye" size={30} className="mic-watching" />
      <b>Você está assistindo</b>
      <p className="karaoke-note">Quem entrou com a música rolando canta a partir da próxima.</p>
    </>
  )
}

function MusicVolume() {
  const volume = useKaraoke(({ vol }) => vol)
  return (
    <div className="mic-volume">
      <Icon name={volume ? 'volume' : 'volumeOff'} size={18} />
      <Slider label="Volume da música" value={volume} min={0} max={1} onChange={setKaraokeVolume} />
    </div>
  )
}

function LyricControls() {
  const { auto, nudge } = useKaraoke(({ auto, nudge }) => ({ auto, nudge }))
  const move = (by: number) => useKaraoke.setState({ nudge: nudge + by })
  return (
    <>
      <Toggle
        role="switch"
        label="Rolar sozinha"
        checked={auto}
        onChange={(auto) => useKaraoke.setState({ auto })}
      />
      <div
        className="play-segments lyric-nudge"
        title="A letra está adiantada ou atrasada? Ajuste aqui (só para você)."
      >
        <button type="button" aria-label="Atrasar a letra" onClick={() => move(-NUDGE_STEP)}>
          -
        </button>
        <output>{`${nudge > 0 ? '+' : ''}${nudge.toFixed(1)}s`}</output>
        <button type="button" aria-label="Adiantar a letra" onClick={() => move(NUDGE_STEP)}>
          +
        </button>
      </div>
    </>
  )
}
