/*
 * Draws the karaoke stage from the store's `v`: without a view there is a closed notice, otherwise
 * the phase picks the screen and the buttons in the head. The microphone test is offered only
 * while no song is on. Its button and its dialog meet through the store: the button calls
 * `newMicTest`, which puts a phrase in `mt`, and the dialog is mounted beside the screen.
 */
import { BusyButton, type BusyButtonProps } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { isSongOn, type KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { useMyId } from '../kit/players.tsx'
import { ClosedStage, StageFrame } from '../kit/stage-frame.tsx'
import { againKaraoke, closeKaraoke, stopKaraoke } from './client.ts'
import { newMicTest } from './ear/index.ts'
import { KaraokeLobby } from './lobby/karaoke-lobby.tsx'
import { MicTestDialog } from './lobby/mic-test-dialog.tsx'
import { KaraokeResults } from './results/karaoke-results.tsx'
import { SingView } from './sing/sing-view.tsx'
import { useKaraoke } from './store.ts'
import './karaoke-stage.css'

const LEAVE = { title: 'Sai só você; o karaokê acaba quando todo mundo sair', run: closeKaraoke }

const LOGO = <span className="karaoke-logo">Bramblo Karaoke</span>

const LIGHTS = (
  <div className="play-picture karaoke-lights" aria-hidden="true">
    <i />
    <i />
    <i />
  </div>
)

export function KaraokeStage() {
  const view = useKaraoke((karaoke) => karaoke.v)
  const me = useMyId()
  if (!view) return <ClosedStage mood="karaoke">O Bramblo Karaoke foi fechado.</ClosedStage>
  const { phase } = view
  // `end` is asked for only once no song is on; whatever phase is left, such as `lobby`, gets the
  // lobby.
  const Screen = isSongOn(phase) ? SingView : phase === 'end' ? KaraokeResults : KaraokeLobby
  return (
    <StageFrame
      mood="karaoke"
      name="Bramblo Karaoke"
      className="karaoke-stage"
      phase={phase}
      icon="mic"
      logo={LOGO}
      picture={LIGHTS}
      leave={LEAVE}
      end={<HeadButtons view={view} me={me} />}
    >
      <Screen view={view} me={me} />
      {!isSongOn(phase) && <MicTestDialog />}
    </StageFrame>
  )
}

/**
 * Ending the song is offered to the host in `count` and `sing`, and is gone by `score`; the way
 * back to the lobby is offered to everyone at the end.
 */
function HeadButtons({ view: { phase, hostId }, me }: { view: KaraokeView; me: string }) {
  return (
    <>
      {!isSongOn(phase) && <HeadButton icon="mic" text="Testar microfone" onClick={newMicTest} />}
      {phase === 'end' && (
        <HeadButton
          icon="listMusic"
          text="Voltar para o lobby"
          aria-label="Voltar para o lobby (todos)"
          onClick={againKaraoke}
        />
      )}
      {me === hostId && (phase === 'count' || phase === 'sing') && (
        <HeadButton icon="power" text="Encerrar música" onClick={stopKaraoke} />
      )}
    </>
  )
}

/** A narrow stage shows only its icon. */
function HeadButton({ icon, text, ...button }: BusyButtonProps & { icon: IconName; text: string }) {
  // The spread comes last so that a caller's own `aria-label`, as on the lobby button, wins over
  // `text`.
  return (
    <BusyButton className="btn sm secondary karaoke-head-button" title={text} aria-label={text} {...button}>
      <Icon name={icon} size={16} />
      <span>{text}</span>
    </BusyButton>
  )
}
