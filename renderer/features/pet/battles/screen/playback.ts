import type { ElementId } from '#shared/battle/elements.ts'
import type { BattleEvent, BattleSide, BattleView, SideIndex } from '#shared/battle/records.ts'
import { STATUS_NAMES } from '#shared/battle/rules.ts'
import {
  BATTLE_STAT_LABELS,
  type BattleFloater,
  type FighterFx,
  type FighterPulse,
  screenTypeColor,
} from '../arena/looks.ts'

const HOLD_MS = 1200
/** While many wait. */
const HURRIED_MS = 700
const SILENT_MS = 250
const MANY_WAITING = 4
const FLOATER_MS = 1700
const MOST_FLOATERS = 9
const BANNER_MS = 1900
/** The answer to an action comes before the events that lead to it. */
const ANSWER_MS = 1800

interface Passing {
  /** On the clock that the steps are told. */
  until: number
}
export type PlayedFloater = BattleFloater & Passing & { side: SideIndex }

/** What the stage shows of a battle while its events are played one by one. */
export interface Playback {
  /** Of the event being played or played last. */
  number: number
  event: BattleEvent | null
  /** Null between events. */
  holdsUntil: number | null
  /** As they were before what is being played. */
  sides: BattleView['sides']
  hp: readonly [number, number]
  /** The reader's own. */
  mp: number | null
  /** Until then the view of an answer is not shown. */
  waitsUntil: number | null
  fx: readonly [FighterPulse, FighterPulse]
  floaters: readonly PlayedFloater[]
  floatersMade: number
  /** Of the last skill, if it has one. */
  element?: ElementId | null
  flash: { count: number; color: string } | null
  shake: { count: number; strong: boolean }
  banner: (Passing & { text: string }) | null
  down: readonly [boolean, boolean]
  /** Who used a skill last. */
  actor: SideIndex | null
}

const STILL: FighterPulse = { count: 0, kind: null, color: '#ffffff' }

const pointsOf = ({ sides: [one, two], sides, you }: BattleView, mp: number | null = null) => ({
  hp: [one.hp, two.hp] as const,
  mp: sides[you].mp ?? mp,
})

export const openPlayback = (view: BattleView): Playback => ({
  ...pointsOf(view),
  number: 0,
  event: null,
  holdsUntil: null,
  sides: view.sides,
  waitsUntil: null,
  fx: [STILL, STILL],
  floaters: [],
  floatersMade: 0,
  flash: null,
  shake: { count: 0, strong: false },
  banner: null,
  down: [false, false],
  actor: null,
})

/** Shows how the battle stands, once everything has been played. */
export const showView = (played: Playback, view: BattleView): Playback => ({
  ...played,
  ...pointsOf(view, played.mp),
  sides: view.sides,
})

/** Keeps what is shown until the events of the user's action come. */
export const awaitEvents = (played: Playback, now: number): Playback => ({
  ...played,
  waitsUntil: now + ANSWER_MS,
})

export const endEvent = (played: Playback): Playback => ({ ...played, holdsUntil: null })

/** When something of it is over next. */
export const nextEnd = ({ holdsUntil, waitsUntil, floaters, banner }: Playback): number =>
  Math.min(...[holdsUntil, waitsUntil, floaters[0]?.until, banner?.until].map((until) => until ?? Infinity))

/** Ends what lasts until then. */
export function passTo(played: Playback, now: number): Playback {
  const rest = <T extends number | null>(until: T) => (until !== null && until <= now ? null : until)
  const { floaters, banner } = played
  return {
    ...played,
    holdsUntil: rest(played.holdsUntil),
    waitsUntil: rest(played.waitsUntil),
    floaters: floaters.some(({ until }) => until <= now)
      ? floaters.filter(({ until }) => until > now)
      : floaters,
    banner: banner && rest(banner.until) ? banner : null,
  }
}

const withSide = <T>([one, two]: readonly [T, T], side: SideIndex, value: T): readonly [T, T] =>
  side ? [one, value] : [value, two]

const GREY = '#94a3b8'

/** Begins an event. `waiting` are those behind it, `you` is the side of the reader. */
export function playEvent(
  before: Playback,
  event: BattleEvent,
  { now, waiting, you }: { now: number; waiting: number; you: SideIndex },
): Playback {
  const { k, type, text, side, dmg = 0, crit = false, eff, amount, status, stat } = event
  const hold = !text ? SILENT_MS : waiting > MANY_WAITING ? HURRIED_MS : HOLD_MS
  const mp = event.mp[you]
  const color = screenTypeColor(type)
  const played: Playback = {
    ...before,
    event,
    number: before.number + 1,
    holdsUntil: now + hold,
    hp: event.hp,
    mp: mp >= 0 ? mp : before.mp,
    waitsUntil: null,
  }

  const float = (over: SideIndex, floater: Omit<BattleFloater, 'id'>) => {
    const id = played.floatersMade++
    const all = [...played.floaters, { ...floater, id, side: over, until: now + FLOATER_MS }]
    played.floaters = all.slice(-MOST_FLOATERS)
  }
  const pulse = (of: SideIndex, kind: FighterFx, tone: string) => {
    played.fx = withSide(played.fx, of, { count: played.fx[of].count + 1, kind, color: tone })
  }
  const flash = () => {
    played.flash = { count: (before.flash?.count ?? 0) + 1, color }
  }
  const shake = (strong: boolean) => {
    played.shake = { count: before.shake.count + 1, strong }
  }

  if (k === 'use') {
    played.element = type
    flash()
    if (side === undefined) return played
    played.actor = side
    pulse(side, 'cast', color)
    return played
  }
  if (k === 'turn') {
    // Later the turns speak for themselves.
    if (before.actor === null && text) played.banner = { text, until: now + BANNER_MS }
    return played
  }
  if (k === 'miss') {
    const foe: SideIndex = you ? 0 : 1
    const missed = side === undefined ? foe : side === before.actor ? ((1 - side) as SideIndex) : side
    float(missed, { text: 'Errou!', tone: 'miss' })
    return played
  }
  if (side === undefined) return played

  switch (k) {
    case 'hit':
    case 'dot':
      if (dmg > 0) float(side, { text: `-${Math.round(dmg)}`, tone: crit ? 'crit' : 'dmg' })
      if (crit) float(side, { text: 'Crítico!', tone: 'crit' })
      if (eff) float(side, EFFECTIVENESS[eff])
      pulse(side, crit ? 'crit' : 'hit', k === 'dot' ? '#a855f7' : color)
      shake(crit || eff === 'super')
      if (k === 'hit' && type) flash()
      break
    case 'heal':
      float(side, { text: amount ? `+${Math.round(amount)}` : 'Cura', tone: 'heal' })
      pulse(side, 'heal', '#4ade80')
      break
    case 'status':
      float(side, { text: status ? STATUS_NAMES[status] : 'Condição', tone: 'status', glyph: status })
      pulse(side, 'status', '#f0abfc')
      break
    case 'statusEnd':
      if (status) float(side, { text: `${STATUS_NAMES[status]} passou`, tone: 'info' })
      break
    case 'buff': {
      const isUp = (amount ?? 0) >= 0
      float(side, { text: stat ? BATTLE_STAT_LABELS[stat] : 'Reforço', tone: isUp ? 'up' : 'down' })
      pulse(side, 'buff', isUp ? '#fde047' : GREY)
      break
    }
    case 'shield':
      float(side, { text: 'Escudo', tone: 'info' })
      pulse(side, 'buff', '#93c5fd')
      break
    case 'skip':
      float(side, { text: 'Perdeu a vez', tone: 'info', glyph: status })
      break
    case 'faint':
      played.down = withSide(played.down, side, true)
      shake(true)
  }
  return played
}

const EFFECTIVENESS: Record<'super' | 'weak' | 'immune', Omit<BattleFloater, 'id'>> = {
  super: { text: 'Super efetivo!', tone: 'eff' },
  weak: { text: 'Pouco efetivo', tone: 'info' },
  immune: { text: 'Sem efeito', tone: 'info' },
}

/** Lies on the ground: seen to faint, or without life at the end. */
export const isDown = (
  { down, holdsUntil, waitsUntil }: Playback,
  { result, sides }: BattleView,
  side: SideIndex,
): boolean =>
  down[side] || (holdsUntil === null && waitsUntil === null && Boolean(result) && sides[side].hp <= 0)

/** The colour of the stage. */
export const tintOf = ({ element }: Playback, { types }: BattleSide): string =>
  screenTypeColor(element ?? types.find(Boolean))
