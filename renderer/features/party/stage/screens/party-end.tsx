import { useEffect } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { HudCard } from '#core/ui/play/hud.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import type { PartyPlayer } from '#shared/party/views.ts'
import { againParty, closeParty } from '../../client.ts'
import { PlayerName } from '../../hud/pieces.tsx'
import { displayNameOf, ranking } from '../../hud/players.ts'
import { partySynth } from '../../sound/synth.ts'
import type { PhaseProps } from '../phases.ts'
import { PlaceRow } from './place-row.tsx'
import { RobotsView } from './robots-view.tsx'
import './screens.css'
import './small-stage.css'

function winnerLine([first, second]: PartyPlayer[]): string {
  if (!first) return 'Fim da festa'
  const isLevel = second?.score === first.score
  if (isLevel && second.firsts === first.firsts) return 'Empate no topo!'
  return `${displayNameOf(first.id)} venceu a festa!${isLevel ? ' (mais vezes em 1º)' : ''}`
}

export function PartyEnd({ core, v, me }: PhaseProps) {
  const ranked = ranking(v)
  const hasWon = ranked[0]?.id === me
  useEffect(() => partySynth.fxs[hasWon ? 'fanfare' : 'coin'](), [hasWon])
  return (
    <div className="party-sheet party-end">
      <Shout className="play-pop" role="heading" aria-level={3}>
        <Icon name="crown" size={36} strokeWidth={1.6} />
        {winnerLine(ranked)}
      </Shout>
      <RobotsView core={core} />
      {ranked.length > 0 && (
        <HudCard>
          <Scoreboard>
            {ranked.map(({ id, score, firsts }, at) => (
              <PlaceRow
                key={id}
                {...{ v, me, id }}
                place={at + 1}
                detail={firsts > 0 && `${firsts}x em 1º`}
                points={score}
              />
            ))}
          </Scoreboard>
        </HudCard>
      )}
      <HudCard className="party-foot">
        {v.hostId === me ? (
          <GoButton icon="play" onClick={againParty}>
            Nova festa
          </GoButton>
        ) : (
          <small>
            <PlayerName id={v.hostId} /> pode começar outra festa.
          </small>
        )}
        <BusyButton className="btn secondary" onClick={closeParty}>
          Sair
        </BusyButton>
      </HudCard>
    </div>
  )
}
