import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Cover, Stage } from '#core/ui/play/stage.tsx'
import { toggleFullscreen } from '#features/call/index.ts'
import { useParty } from '../client.ts'
import { HudBanner } from '../hud/banner.tsx'
import { isInGame, isPlayer } from '../hud/players.ts'
import { partySynth } from '../sound/synth.ts'
import { JoinNextBar, PlayerLeftNote, SpectatorHint } from './overlays/notes.tsx'
import { PartyMenu } from './overlays/party-menu.tsx'
import { PauseOverlay } from './overlays/pause-overlay.tsx'
import { PartyTopBar } from './overlays/top-bar.tsx'
import { partyModeKey, partyTrackName, type ScreenProps } from './phases.ts'
import { Scenes } from './scenes.tsx'
import { GameResult } from './screens/game-result.tsx'
import { PartyEnd } from './screens/party-end.tsx'
import { PartyIntro } from './screens/party-intro.tsx'
import { PartyLobby } from './screens/party-lobby.tsx'
import { usePartyCore } from './use-party-core.ts'
import './party-stage.css'

export function PartyStage() {
  const v = useParty((party) => party.v)
  const me = useSession((session) => session.user?.id ?? '')
  if (v) return <OpenStage v={v} me={me} />
  return (
    <Stage mood="party">
      <p className="party-closed">O Bramblo Party foi fechado.</p>
    </Stage>
  )
}

const inCover = (failure: ReactNode) => <Cover>{failure}</Cover>

function OpenStage({ v, me }: ScreenProps) {
  const host = useRef<HTMLDivElement>(null)
  const { core, noGl, isStopped, tryAgain, locked, menuOpen, asksForLock, openMenu, resume, lockForGame } =
    usePartyCore(host, v, me)
  const [installed, setInstalled] = useState<string>()
  const track = partyTrackName(v)
  useEffect(() => partySynth.play(track), [track])
  useEffect(() => () => partySynth.stop(), [])

  const { phase } = v
  const lock = () => core?.input.lock()
  return (
    <Stage
      mood="party"
      className="party-stage"
      aria-label="Bramblo Party"
      data-phase={phase}
      data-mode={installed}
      data-paused={v.pause && ''}
    >
      <div ref={host} className="play-picture party-picture" onClick={asksForLock ? lock : undefined} />
      {noGl && (
        <p className="hud-chip party-no-gl" role="alert">
          Este aparelho não conseguiu abrir o 3D (WebGL). Tente ligar a aceleração de hardware.
        </p>
      )}
      <PartyTopBar v={v} onMenu={openMenu} onFull={() => toggleFullscreen(host.current!.parentElement)}>
        {/* Lower down, it would lie over what one watches or reads. */}
        <JoinNextBar v={v} me={me} />
      </PartyTopBar>
      <div className="party-screen">
        <ErrorBoundary label="Bramblo Party" about={partyModeKey(v)} frame={inCover}>
          <Scenes {...{ core, v, me, locked }} onInstalled={setInstalled} />
        </ErrorBoundary>
        <ErrorBoundary label="Bramblo Party" about={phase} frame={inCover}>
          {phase === 'lobby' && <PartyLobby {...{ core, v, me }} />}
          {phase === 'intro' && (
            <PartyIntro key={v.idx} {...{ core, v, me }} playing={isInGame(v, me)} introLock={lockForGame} />
          )}
          {phase === 'result' && <GameResult key={v.idx} {...{ core, v, me }} playing={isPlayer(v, me)} />}
          {phase === 'end' && <PartyEnd {...{ core, v, me }} />}
        </ErrorBoundary>
        <HudBanner />
        {isStopped && phase === 'play' ? (
          <Prompt icon="alert" title="Tentar de novo" onClick={tryAgain}>
            A placa de vídeo interrompeu o desenho em 3D.
          </Prompt>
        ) : (
          asksForLock && <LockPrompt isPlaying={isInGame(v, me)} onClick={lock} />
        )}
        <div className="party-notes">
          {phase === 'play' && !asksForLock && <SpectatorHint />}
          <PlayerLeftNote v={v} me={me} />
        </div>
        {menuOpen && <PartyMenu v={v} me={me} onResume={resume} />}
        {v.pause && <PauseOverlay v={v} me={me} pause={v.pause} />}
      </div>
    </Stage>
  )
}

const LockPrompt = ({ isPlaying, onClick }: { isPlaying: boolean; onClick: () => void }) => (
  <Prompt icon="gamepad" title={isPlaying ? 'Clique para jogar' : 'Clique para assistir'} onClick={onClick}>
    {isPlaying ? 'Esc abre o menu' : 'Siga quem está jogando ou voe pelo mapa'}
  </Prompt>
)

interface PromptProps {
  icon: IconName
  title: string
  children: string
  onClick: () => void
}

function Prompt({ icon, title, children, onClick }: PromptProps) {
  return (
    <button type="button" className="hud-chip party-lock" onClick={onClick}>
      <Icon name={icon} size={26} />
      <span>
        <b>{title}</b>
        <small>{children}</small>
      </span>
    </button>
  )
}
