import { useEffect, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { HudButton, HudCard } from '#core/ui/play/hud.tsx'
import { GoButton, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { PARTY_GAMES } from '#shared/party/games.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { configParty, joinParty, leaveParty, startParty } from '../../client.ts'
import { PlayerDot, PlayerName } from '../../hud/pieces.tsx'
import { isPlayer } from '../../hud/players.ts'
import { robotColorIndex } from '../../robot/looks.ts'
import type { PhaseProps, ScreenProps } from '../phases.ts'
import { GameCard } from './game-card.tsx'
import { GameCountField } from './game-count-field.tsx'
import { RobotsView } from './robots-view.tsx'
import './screens.css'
import './small-stage.css'

const { PLAYERS_MIN, PLAYERS_MAX } = PARTY_RULES
const COUNTS: readonly number[] = PARTY_RULES.COUNTS

const RobotCustomizer = lazily(
  async () => (await import('../../robot/customizer/robot-customizer.tsx')).RobotCustomizer,
)

export function PartyLobby({ core, v, me }: PhaseProps) {
  const [isCustomizing, setCustomizing] = useState(false)
  // On a slow computer the hall would take the robot's frames, and each click would show seconds later.
  useEffect(() => (isCustomizing ? core?.standStill() : undefined), [core, isCustomizing])
  const stopCustomizing = () => setCustomizing(false)
  const isHost = v.hostId === me
  const { count } = v.config
  const setCount = (wanted: number) => configParty({ ...v.config, count: wanted })
  return (
    <div className="party-sheet party-lobby">
      <header>
        <Shout role="heading" aria-level={3}>
          BRAMBLO PARTY
        </Shout>
        <HudButton
          title="Cores, enfeites e o rosto do seu robô (vale em todos os jogos)"
          onClick={() => setCustomizing(true)}
        >
          <Icon name="palette" size={18} />
          Personalizar robô
        </HudButton>
      </header>
      <RobotsView core={core} />
      <HudCard>
        <p className="muted small roomy">
          Minijogos 3D para a call. De 2 a {PLAYERS_MAX} jogadores. Quem fizer mais pontos ganha a festa!
        </p>
        <div className="party-games" role="group" aria-label="Jogos">
          {PARTY_GAMES.map((game) => (
            <GameCard key={game} {...{ v, game, isHost }} />
          ))}
        </div>
        <div className="party-row">
          <b>Jogos na festa</b>
          <SegmentedChoice
            label="Jogos na festa"
            value={count}
            options={COUNTS}
            disabled={!isHost}
            onChange={setCount}
          />
          <GameCountField value={count} on={!COUNTS.includes(count)} disabled={!isHost} onChange={setCount} />
          <small className="grow muted roomy">
            Quem ganhar mais rodadas leva o ponto. Com 4 ou mais: 1º leva 2 e 2º leva 1.
          </small>
        </div>
        <div className="party-row">
          <Players v={v} me={me} />
          <Actions v={v} me={me} />
        </div>
      </HudCard>
      {isCustomizing && (
        <FailsAlone label="robô" onClose={stopCustomizing}>
          <RobotCustomizer me={me} partyColor={robotColorIndex(v, me)} onClose={stopCustomizing} />
        </FailsAlone>
      )}
    </div>
  )
}

function Players({ v, me }: ScreenProps) {
  return (
    <div className="party-players grow">
      {v.players.map(({ id }) => (
        <Chip key={id}>
          <PlayerDot v={v} id={id} />
          <span className="cut">
            <PlayerName id={id} />
          </span>
          {id === v.hostId && (
            <Icon name="crown" size={14} role="img" aria-hidden={false} aria-label="Comanda o jogo" />
          )}
          {id === me && <em>você</em>}
        </Chip>
      ))}
      <b className="muted">
        {v.players.length}/{PLAYERS_MAX}
      </b>
    </div>
  )
}

function Actions({ v, me }: ScreenProps) {
  const isHost = v.hostId === me
  const plays = isPlayer(v, me)
  const areTooFew = v.players.length < PLAYERS_MIN
  return (
    <>
      {!plays && v.players.length < PLAYERS_MAX && (
        <GoButton icon="userPlus" onClick={joinParty}>
          Entrar na festa
        </GoButton>
      )}
      {isHost && areTooFew && <small>Chame mais alguém da call: precisa de {PLAYERS_MIN}.</small>}
      {isHost && (
        <GoButton icon="play" disabled={areTooFew} onClick={startParty}>
          Começar a festa
        </GoButton>
      )}
      {!isHost && plays && (
        <>
          <small>
            Esperando <PlayerName id={v.hostId} /> começar...
          </small>
          <BusyButton className="btn secondary" onClick={leaveParty}>
            Só assistir
          </BusyButton>
        </>
      )}
    </>
  )
}
