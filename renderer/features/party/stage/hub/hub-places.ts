import type { PartyView } from '#shared/party/views.ts'
import { ranking } from '../../hud/players.ts'

export interface HubPlace {
  x: number
  z: number
  /** Of the column under the robot. */
  height: number
}

const PODIUM: HubPlace[] = [
  { x: 0, z: -0.6, height: 1.6 },
  { x: -1.7, z: -0.6, height: 1.05 },
  { x: 1.7, z: -0.6, height: 0.6 },
]

/** In turn left and right of the podium, each behind the last: in front of it they would hide who won. */
function beside(at: number): HubPlace {
  const row = Math.floor(at / 2)
  return { x: (at % 2 ? 1 : -1) * (2.9 + 0.6 * row), z: 0.4 - row, height: 0 }
}

export const columnHeight = ({ players }: PartyView, score: number): number =>
  0.2 + (1.25 * score) / Math.max(1, ...players.map((player) => player.score))

/** From one player to the next. */
export const hubSpacing = (count: number): number => Math.min(1.9, 11 / count)

/** Where each player stands; on the podium, best first. */
export function hubPlaces(v: PartyView): Map<string, HubPlace> {
  const count = v.players.length
  if (v.phase === 'end')
    return new Map(ranking(v).map(({ id }, rank) => [id, PODIUM[rank] ?? beside(rank - PODIUM.length)]))
  return new Map(
    v.players.map(({ id, score }, at) => {
      const fromMiddle = at - (count - 1) / 2
      const x = fromMiddle * hubSpacing(count)
      const z = v.phase === 'lobby' ? -0.25 * Math.abs(fromMiddle) : 0
      return [id, { x, z, height: v.phase === 'result' ? columnHeight(v, score) : 0 }]
    }),
  )
}
