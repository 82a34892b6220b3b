import { startTransition, useOptimistic, useState } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import type { Size } from '#core/ui/play/use-element-size.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import { useMyId } from '../../kit/players.tsx'
import { cityVote } from '../client.ts'
import { CityDock } from './city-dock.tsx'
import { CityPerson } from './city-person.tsx'
import { rowLayout, topVotedIn } from './looks.ts'
import './square.css'

/** The players and the dock. */
export function CitySquare({ view: told, elapsed, stage }: { view: CityView; elapsed: number; stage: Size }) {
  const me = useMyId()
  const [view, showVote] = useOptimistic(told, (held: CityView, target: string) => ({
    ...held,
    votes: { ...held.votes, [me]: target },
  }))
  const vote = (target: string) =>
    startTransition(async () => {
      showVote(target)
      await cityVote(target)
    })
  const { phase, day, players } = view
  const now = `${phase} ${day}`
  const [selection, setSelection] = useState<{ userId?: string; madeIn: string }>({ madeIn: now })
  if (selection.madeIn !== now) setSelection({ madeIn: now })
  const setSelected = (userId?: string) => setSelection({ userId, madeIn: now })
  // They may have fled since.
  const selected = players.find(({ id, alive }) => id === selection.userId && alive)?.id
  const { perRow, size } = rowLayout(players.length, stage)
  const topVoted = topVotedIn(view)
  const onPick = phase === 'vote' ? vote : setSelected
  return (
    <>
      <div
        className="city-row"
        data-two-rows={perRow < players.length || undefined}
        style={cssVars({ size: `${size}px`, 'per-row': perRow })}
      >
        {players.map((player) => (
          <CityPerson key={player.id} {...{ player, view, me, elapsed, selected, onPick, size, topVoted }} />
        ))}
      </div>
      {phase !== 'roles' && phase !== 'end' && <CityDock {...{ view, me, selected, setSelected }} />}
    </>
  )
}
