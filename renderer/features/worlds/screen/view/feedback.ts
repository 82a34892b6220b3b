import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut, later } from '#features/pet/index.ts'
import type { Point } from '#shared/world/geometry.ts'

/** Experience, things gained, a new level. */
export type FloatTone = 'xp' | 'mat' | 'lv'

interface WorldFloat {
  id: number
  text: string
  at: Point
  lift: number
  tone: FloatTone
}

interface Feedback {
  /** Gains that rise from points of the map, the oldest first. */
  floats: WorldFloat[]
  /** Over the user's pet. */
  hint: { id: number; text: string } | null
  /** What the sign of this id says. */
  bubble: { sign: string; text: string } | null
}

/** What a 3-D world answers to what the user does there. Only one is on screen at a time. */
export const useFeedback = createStore<Feedback>(() => ({ floats: [], hint: null, bubble: null }))
emptyOnSignOut(useFeedback)

const MOST_FLOATS = 8
export const FLOAT_MS = 1500
const HINT_MS = 2600
const BUBBLE_MS = 3400

let ids = 0
const cancel: Partial<Record<'hint' | 'bubble', () => void>> = {}

export function addFloat(text: string, at: Point, tone: FloatTone, lift = 1.4): void {
  const id = ++ids
  useFeedback.setState(({ floats }) => ({
    floats: [...floats.slice(1 - MOST_FLOATS), { id, text, at, lift, tone }],
  }))
  later(FLOAT_MS, () =>
    useFeedback.setState(({ floats }) => ({ floats: floats.filter((float) => float.id !== id) })),
  )
}

/** Gains that rise from one place, each above the one before. */
export function floatsFrom(
  at: Point,
  lowest = 1.4,
): (text: string, tone: FloatTone, higher?: number) => void {
  let lift = lowest
  return (text, tone, higher = 0) => {
    addFloat(text, at, tone, lift + higher)
    lift += 0.6
  }
}

export function showHint(text: string): void {
  useFeedback.setState({ hint: { id: ++ids, text } })
  cancel.hint?.()
  cancel.hint = later(HINT_MS, () => useFeedback.setState({ hint: null }))
}

/** A refusal of work. That it came too fast is nothing to tell: the next stroke does it. */
export function hintRefusal(text: string): void {
  if (text && !/devagar/i.test(text)) showHint(text)
}

/** Each world names its own signs. */
export function saySign(sign: string, text: string, ms = BUBBLE_MS): void {
  useFeedback.setState({ bubble: { sign, text } })
  cancel.bubble?.()
  cancel.bubble = later(ms, () => useFeedback.setState({ bubble: null }))
}

export const useSignBubble = (sign: string): string | undefined =>
  useFeedback(({ bubble }) => (bubble?.sign === sign ? bubble.text : undefined))
