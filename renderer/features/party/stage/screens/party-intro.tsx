import { useEffect } from 'react'
import { HudCard } from '#core/ui/play/hud.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { useTimed } from '#core/ui/play/time.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { wallTime } from '#core/graphics/frames.ts'
import { PARTY_GAME_INFO, type PartyGame } from '#shared/party/games.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { readyParty, useParty } from '../../client.ts'
import { KeyHint } from '../../hud/pieces.tsx'
import { displayNameOf } from '../../hud/players.ts'
import { partySynth } from '../../sound/synth.ts'
import { LOCK_KEEP_GAMES, type PhaseProps } from '../phases.ts'
import { GameIcon } from './game-icon.tsx'
import { ReadyRow } from './ready-row.tsx'
import { RobotsView } from './robots-view.tsx'
import { roundsText } from './rounds-text.ts'
import './screens.css'
import './small-stage.css'

const SPIN_MS = 2600
const LEAST_STEPS = 14
const SPIN_CHECK_MS = 50

interface IntroProps extends PhaseProps {
  playing: boolean
  /** Locks the pointer; only allowed within a click. */
  introLock: () => void
}

/** The roulette's step, ever slower; null once it has landed. */
function useRoulette(games: readonly PartyGame[], target: number): number | null {
  const at = useParty((party) => party.at)
  function stepAt(now: number): number | null {
    const progress = (now - at) / SPIN_MS
    if (games.length < 2 || progress >= 1) return null
    return Math.floor((1 - (1 - progress) ** 2.4) * (LEAST_STEPS + target))
  }
  const step = useTimed(stepAt, stepAt(wallTime()) === null ? null : SPIN_CHECK_MS)
  useEffect(() => partySynth.fxs[step === null ? 'fanfare' : 'tick'](), [step])
  return step
}

export function PartyIntro(props: IntroProps) {
  const { game, config } = props.v
  const games = !game || config.games.includes(game) ? config.games : [...config.games, game]
  const target = game ? games.indexOf(game) : 0
  const step = useRoulette(games, target)
  const hasLanded = step === null
  const lit = hasLanded ? target : step % games.length
  return (
    <div className="party-sheet party-intro" data-landed={hasLanded || undefined}>
      {games.length > 1 && (
        <div className="party-roulette" aria-hidden="true">
          {games.map((one, at) => (
            <div key={one} data-lit={at === lit || undefined}>
              <GameIcon g={one} />
              <span>{PARTY_GAME_INFO[one].name}</span>
            </div>
          ))}
        </div>
      )}
      {hasLanded && game && <Rules {...props} game={game} />}
      <RobotsView core={props.core} />
    </div>
  )
}

function Rules({ v, me, playing, introLock, game }: IntroProps & { game: PartyGame }) {
  const { name, tag, how, keys } = PARTY_GAME_INFO[game]
  const isReady = v.ready.includes(me)
  function ready(): Promise<unknown> {
    if (LOCK_KEEP_GAMES.has(game)) introLock()
    return readyParty()
  }
  return (
    <HudCard className="party-rules play-pop">
      <header>
        {v.roster && (
          <Tag tone="var(--gold)">DESEMPATE: {v.roster.map(displayNameOf).join(' x ')} (vale 1 ponto)</Tag>
        )}
        <Shout role="heading" aria-level={3}>
          {name}
        </Shout>
        <p className="muted">
          {tag} <b>{roundsText(v.config, game)}</b>
        </p>
      </header>
      <ol>
        {how.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ol>
      <div className="party-keys">
        {keys.map(([cap, action]) => (
          <KeyHint key={cap} cap={cap}>
            {action}
          </KeyHint>
        ))}
      </div>
      <ReadyRow v={v} of={(v.roster ?? v.players).length} totalMs={PARTY_RULES.INTRO_MS}>
        {playing ? (
          <GoButton icon="check" disabled={isReady} data-done={isReady || undefined} onClick={ready}>
            {isReady ? 'Pronto!' : 'Estou pronto'}
          </GoButton>
        ) : (
          <small>{v.roster ? 'Desempate: você assiste este.' : 'Você está assistindo esta festa.'}</small>
        )}
      </ReadyRow>
    </HudCard>
  )
}
