import { mulberry32, type Random } from '../../core/noise.ts'
import { chance } from '../../kit/dice.ts'
import type { SnakeParams } from './variation.ts'

/** A patch of the pattern. Metres along the body, from the head's base. */
export interface Blotch {
  kind: 'saddle' | 'lateral' | 'diamond' | 'blotch'
  at: number
  halfLength: number
  /** Around the body, in half-widths of it. */
  halfExtent: number
  /** Of its middle, in radians around the body from the back; positive to the left. */
  angle: number
}

/** A dark rectangle under the belly. */
export interface Check {
  at: number
  halfLength: number
  side: 1 | -1
  /** In half-widths of the body. */
  width: number
}

/** Where the pattern lies, in metres from the head's base. */
export interface PatternRoom {
  headLength: number
  vent: number
  /** The tail's tip. */
  end: number
}

type Coat = SnakeParams['coat']

export const patternDice = ({ seed = 0 }: Coat): Random => mulberry32(9173 + seed)

const inOrder = (blotches: Blotch[]) => blotches.toSorted((a, b) => a.at - b.at)
const SIDES = [1, -1] as const
/** A shift of up to half of `share`. */
const stray = (random: Random, share: number) => (random() - 0.5) * share

/** Diamonds along the back, with a blotch on each side between them. */
export function diamondback(random: Random, { vent, end }: PatternRoom, { count }: Coat): Blotch[] {
  const start = 0.045 * end
  const diamonds = Math.round(29 * (count || 1))
  const spacing = (vent - start) / diamonds
  const blotches: Blotch[] = []
  for (let i = 0; i < diamonds; i++) {
    const at = start + (i + 0.5 + stray(random, 0.08)) * spacing
    blotches.push({ kind: 'diamond', at, halfLength: 0.56 * spacing, halfExtent: 0.9, angle: 0 })
    for (const side of SIDES) {
      blotches.push({
        kind: 'blotch',
        at: at + (0.5 + stray(random, 0.1)) * spacing,
        halfLength: 0.2 * spacing,
        halfExtent: 0.28,
        angle: 1.55 * side,
      })
    }
  }
  return inOrder(blotches)
}

/** Saddles along back and tail, with smaller blotches on most sides between them. */
export function saddles(random: Random, room: PatternRoom, { count, blotch }: Coat): Blotch[] {
  const { headLength, vent, end } = room
  const behindHead = 1.5 * headLength
  const start = Math.max(0, behindHead - (0.5 * (vent - behindHead)) / 36)
  const size = blotch || 1
  const onBack = Math.round(36 * (count || 1))
  const spacing = (vent - start) / onBack
  const blotches: Blotch[] = []
  for (let i = 0; i < onBack; i++) {
    const saddle: Blotch = {
      kind: 'saddle',
      at: start + (i + 0.5 + stray(random, 0.14)) * spacing,
      halfLength: (0.25 + 0.06 * random()) * spacing * size,
      halfExtent: (1 + 0.14 * random()) * size,
      angle: stray(random, 0.12),
    }
    blotches.push(saddle)
    for (const side of SIDES) {
      if (!chance(random, 0.85)) continue
      blotches.push({
        kind: 'lateral',
        at: saddle.at + (0.5 + stray(random, 0.2)) * spacing,
        halfLength: (0.15 + 0.05 * random()) * spacing * size,
        halfExtent: 0.3 + 0.08 * random(),
        angle: side * (1.72 + 0.1 * random()),
      })
    }
  }
  const onTail = Math.round(11 * (count || 1))
  const tailSpacing = (0.985 * end - vent) / onTail
  for (let i = 0; i < onTail; i++) {
    const at = vent + (i + 0.5) * tailSpacing
    blotches.push({ kind: 'saddle', at, halfLength: 0.27 * tailSpacing * size, halfExtent: 1.2, angle: 0 })
  }
  return inOrder(blotches)
}

/** Like a chessboard, on about half of the belly's scales. */
export function bellyChecks(random: Random, { vent, end }: PatternRoom, scale: number): Check[] {
  const checks: Check[] = []
  for (let at = 0.09 * end; at < vent; at += scale) {
    if (!chance(random, 0.5)) continue
    checks.push({
      at: at + scale * (0.4 + 0.2 * random()),
      halfLength: scale * (0.45 + 0.5 * random()),
      side: chance(random, 0.5) ? 1 : -1,
      width: 0.3 + 0.25 * random(),
    })
  }
  return checks
}

/** The signed distance to a patch, negative inside; `along` and `around` in metres from its middle. */
export function blotchDistance(blotch: Blotch, along: number, around: number, halfWidth: number): number {
  const { kind, halfLength } = blotch
  const halfExtent = blotch.halfExtent * halfWidth
  if (kind === 'diamond') {
    const off = Math.abs(along) / halfLength + Math.abs(around) / halfExtent - 1
    return (off * halfLength * halfExtent) / Math.hypot(halfLength, halfExtent)
  }
  const corner = 0.55 * Math.min(halfLength, halfExtent)
  return (
    rectangleDistance(Math.abs(along) - halfLength + corner, Math.abs(around) - halfExtent + corner) - corner
  )
}

/** From how far a point lies beyond two edges. */
export function rectangleDistance(beyondA: number, beyondB: number): number {
  return Math.hypot(Math.max(beyondA, 0), Math.max(beyondB, 0)) + Math.min(Math.max(beyondA, beyondB), 0)
}
