import type { PetMood } from '#art/pet/model.ts'
import type { Size } from '#core/ui/play/use-element-size.ts'
import type { CityPlayer, CityView } from '#shared/call-games/city-view.ts'
import { NOBODY_TARGET } from '#shared/call-games/city.ts'
import { clamp } from '#shared/numbers.ts'
import { careMoment, DAWN, VERDICT } from '../timeline.ts'

const ONE_ROW_MAX = 7

export interface PersonLook {
  ghost: boolean
  mood: PetMood
  animation?: 'hit' | 'down' | 'dying' | 'revive' | 'heal' | 'accused' | 'win'
  caption?: string
}

export function personLook(
  player: CityPlayer,
  view: CityView,
  elapsed: number,
  topVoted?: string,
): PersonLook {
  const look: PersonLook = {
    ghost: !player.alive,
    mood: view.phase === 'night' ? 'sleep' : 'idle',
    ...eventLook(player, view, elapsed, topVoted),
  }
  return look.ghost ? { ...look, mood: 'sleep' } : look
}

function eventLook(
  { id, role }: CityPlayer,
  view: CityView,
  elapsed: number,
  topVoted?: string,
): Partial<PersonLook> {
  const { phase, dawn, verdict, winner } = view
  if (phase === 'dawn' && dawn) return dawnLook(id, dawn, elapsed)
  if (phase === 'verdict' && id === verdict?.out)
    return elapsed < VERDICT.told
      ? { ghost: false, animation: 'accused', mood: 'nervous' }
      : { ghost: false, animation: 'dying' }
  if (phase === 'vote' && id === topVoted) return { mood: 'nervous' }
  if (phase !== 'end') return {}
  return (role === 'assassino') === (winner === 'killers')
    ? { mood: 'excited', animation: 'win' }
    : { mood: 'sad' }
}

function dawnLook(id: string, dawn: NonNullable<CityView['dawn']>, elapsed: number): Partial<PersonLook> {
  const hit = { animation: 'hit', mood: 'surprised' } as const
  if (id === dawn.healed && elapsed >= careMoment(dawn))
    return { animation: 'heal', mood: 'content', caption: 'Cuidado pelo médico' }
  if (id === dawn.died) {
    if (elapsed >= DAWN.death) return { ghost: false, animation: 'dying' }
    return { ghost: false, ...(elapsed >= DAWN.shot && hit) }
  }
  if (id !== dawn.saved || elapsed < DAWN.shot) return {}
  if (elapsed >= DAWN.revival) return { animation: 'revive', mood: 'love', caption: 'Salvo pelo médico!' }
  return elapsed < DAWN.calm ? hit : { animation: 'down', mood: 'sleep' }
}

export const votersFor = ({ votes = {} }: CityView, target: string): string[] =>
  Object.keys(votes).filter((voter) => votes[voter] === target)

/** Among equals, the one whose first vote comes first. */
export function topVotedIn(view: CityView): string | undefined {
  const targets = Object.values(view.votes ?? {}).filter((target) => target !== NOBODY_TARGET)
  return targets.sort((a, b) => votersFor(view, b).length - votersFor(view, a).length)[0]
}

/** `size`: of a figure, in pixels. */
export function rowLayout(players: number, { width, height }: Size): { perRow: number; size: number } {
  const isOneRow = players <= ONE_ROW_MAX
  const perRow = isOneRow ? players : Math.ceil(players / 2)
  const room = Math.min((width - 40) / perRow - 48, height * (isOneRow ? 0.22 : 0.15))
  return { perRow, size: Math.round(clamp(room, 48, 130)) }
}
