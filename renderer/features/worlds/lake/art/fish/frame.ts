import { clamp } from '#shared/numbers.ts'
import type { FishDef } from '#shared/world/fish.ts'
import type { FishLook, FishRarity } from '#shared/world/lake/fish-kinds.ts'

/** Every fish lies along this height and faces right, about this middle. */
export const AXIS = 40
export const MIDDLE = 58

/** What the parts of a drawing need to know of their fish. */
export interface FishFrame {
  look: FishLook
  /** Begins the ids of this drawing alone. */
  uid: string
  rarity: FishRarity
  length: number
  /** Half of its height. */
  depth: number
  nose: number
  tailRoot: number
  /** Rare fish have larger ones. */
  fins: number
  eye: { x: number; y: number; r: number }
}

export function frameOf({ look, rarity }: FishDef, uid: string): FishFrame {
  const length = 84 * look.length
  const depth = (length * look.height) / 2
  const nose = MIDDLE + length / 2
  return {
    look,
    uid,
    rarity,
    length,
    depth,
    nose,
    tailRoot: MIDDLE - length / 2 + 7,
    fins: rarity === 'comum' || rarity === 'incomum' ? 1 : 1.25,
    eye: { x: nose - 0.17 * length, y: AXIS - 0.22 * depth, r: clamp(0.24 * depth, 2.2, 4.6) },
  }
}

/** A place between 0 and 1 that looks like chance, and is the same each time. */
export const scatter = (step: number, index: number): number => ((step * index) % 100) / 100
