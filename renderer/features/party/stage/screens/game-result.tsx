import { useEffect } from 'react'
import { HudCard } from '#core/ui/play/hud.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import { PARTY_GAME_INFO } from '#shared/party/games.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyResult } from '#shared/party/views.ts'
import { readyParty, useParty } from '../../client.ts'
import { displayNameOf } from '../../hud/players.ts'
import { partySynth } from '../../sound/synth.ts'
import type { PhaseProps } from '../phases.ts'
import { PlaceRow } from './place-row.tsx'
import { ReadyRow } from './ready-row.tsx'
import { RobotsView } from './robots-view.tsx'
import './screens.css'
import './small-stage.css'

/** Until then the points of this game are not yet shown. */
const SUSPENSE_MS = 1200
const DRUMROLL_MS = 1600

type ResultProps = PhaseProps & { playing: boolean }

export function GameResult(props: ResultProps) {
  return props.v.last && <Result {...props} last={props.v.last} />
}

function Result({ core, v, me, playing, last }: ResultProps & { last: PartyResult }) {
  const isHidden = useIsBefore(useParty((party) => party.at) + SUSPENSE_MS, 60)
  const hasWon = last.groups[0]?.includes(me)
  useEffect(() => {
    partySynth.fxs.drumroll()
    const timer = setTimeout(() => partySynth.fxs[hasWon ? 'fanfare' : 'coin'](), DRUMROLL_MS)
    return () => clearTimeout(timer)
  }, [hasWon])

  const gainOf = (id: string) => last.gained[id] ?? 0
  const placed = last.groups.flatMap((group, at) =>
    group.map((id) => ({ id, place: 1 + last.groups.slice(0, at).flat().length })),
  )
  const [tieWinner] = Object.keys(last.gained)
  const isReady = v.ready.includes(me)
  return (
    <div className="party-sheet party-result">
      <HudCard>
        <PanelTitle icon="gamepad">
          {last.tiebreak && 'Desempate: '}
          {PARTY_GAME_INFO[last.game].name}
        </PanelTitle>
        {last.tiebreak && (
          <small>
            {tieWinner
              ? `${displayNameOf(tieWinner)} ganhou o ponto de desempate!`
              : 'Empatou de novo! Vai ter mais um desempate.'}
          </small>
        )}
        <Scoreboard>
          {placed.map(({ id, place }, at) => (
            <PlaceRow
              key={id}
              {...{ v, me, id, place }}
              className="party-reveal"
              style={cssVars({ wait: `${250 + (placed.length - at) * 180}ms` })}
              detail={`${last.stat[id] ?? ''}${last.zero.includes(id) ? ' · não pontuou' : ''}`}
              points={`+${isHidden ? 0 : gainOf(id)}`}
            />
          ))}
        </Scoreboard>
      </HudCard>
      <HudCard>
        <PanelTitle icon="trophy">Placar da festa</PanelTitle>
        <Scoreboard>
          {v.players
            .toSorted((a, b) => b.score - a.score)
            .map(({ id, score }, at) => (
              <PlaceRow
                key={id}
                {...{ v, me, id }}
                place={at + 1}
                points={isHidden ? score - gainOf(id) : score}
              />
            ))}
        </Scoreboard>
      </HudCard>
      <RobotsView core={core} />
      <HudCard className="party-foot">
        <ReadyRow v={v} of={v.players.length} totalMs={PARTY_RULES.RESULT_MS}>
          {playing && (
            <GoButton disabled={isReady} data-done={isReady || undefined} onClick={readyParty}>
              {v.idx + 1 >= v.total ? 'Continuar' : 'Próximo jogo'}
            </GoButton>
          )}
        </ReadyRow>
      </HudCard>
    </div>
  )
}
