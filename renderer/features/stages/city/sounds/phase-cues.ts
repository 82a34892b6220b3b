import type { CityView } from '#shared/call-games/city-view.ts'
import { careMoment, DAWN, VERDICT } from '../timeline.ts'
import type { CityCue } from './cues.ts'

const DEFEAT_MS = 2600

type Timed = [cue: CityCue, delayMs: number]

const when = (condition: unknown, ...timed: Timed): Timed[] => (condition ? [timed] : [])
const votesIn = ({ votes = {} }: CityView) => Object.keys(votes).length

/** What a new view sounds like. */
export function cityPhaseCues(previous: CityView, view: CityView, me?: string | null): Timed[] {
  const { phase, dawn, verdict, winner } = view
  if (phase === previous.phase) return when(phase === 'vote' && votesIn(view) > votesIn(previous), 'vote', 0)
  switch (phase) {
    case 'roles':
      return [['drumroll', 0]]
    case 'night':
    case 'vote':
      return [[phase, 0]]
    case 'dawn':
      return [
        ['day', 0],
        ...when(dawn?.died || dawn?.saved, 'shot', DAWN.shot),
        ...when(dawn?.died, 'death', DAWN.death),
        ...when(dawn?.saved, 'revive', DAWN.revival),
        ...when(dawn?.healed, 'heal', careMoment(dawn)),
      ]
    case 'verdict':
      return [['gavel', 0], ...when(verdict?.out, 'death', VERDICT.told)]
    case 'end': {
      const role = view.players.find(({ id }) => id === me)?.role
      const hasLost = role && (role === 'assassino') !== (winner === 'killers')
      return [[winner === 'killers' ? 'killersWin' : 'townWin', 0], ...when(hasLost, 'death', DEFEAT_MS)]
    }
    default:
      return []
  }
}
