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

/** On the floor, in turn left and right: beside the podium, and before the gaps of its steps. Nobody hides the winner. */
const FLOOR = [
  { x: 2.9, z: 0.4 },
  { x: 0.95, z: 3.2 },
  { x: 4, z: 0.4 },
]

function onFloor(at: number): HubPlace {
  const { x, z } = FLOOR[Math.floor(at / 2) % FLOOR.length]
  return { x: at % 2 ? x : -x, z, height: 0 }
}

export const columnHeight = ({ players }: PartyView, score: number): number =>
  0.2 + (1.25 * score) / Math.max(1, ...players.map((player) => player.score))

/** From one player to the next. */
export const hubSpacing = (count: number): number => Math.min(1.9, 11 / count)

/** Where each player stands; on the podium, best first. */
export function hubPlaces(v: PartyView): Map<string, HubPlace> {
  const count = v.players.length
  if (v.phase === 'end')
    return new Map(ranking(v).map(({ id }, rank) => [id, PODIUM[rank] ?? onFloor(rank - PODIUM.length)]))
  return new Map(
    v.players.map(({ id, score }, at) => {
      const fromMiddle = at - (count - 1) / 2
      const x = fromMiddle * hubSpacing(count)
      const z = v.phase === 'lobby' ? -0.25 * Math.abs(fromMiddle) : 0
      return [id, { x, z, height: v.phase === 'result' ? columnHeight(v, score) : 0 }]
    }),
  )
}
