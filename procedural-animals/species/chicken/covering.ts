import type { Rgb } from '../../core/vec.ts'
import type { BirdSkin, Plumage } from '../../kit/bird-coat.ts'
import type { CoatArea } from './palette.ts'

/** What covers a vertex, and where on the bird that is. */
export interface Covering extends Plumage {
  area: CoatArea
}
export type Painter = (skin: BirdSkin) => Covering

/** How much plumage shimmers where a breed says nothing of it. */
export const SHIMMER = 0.1

/** Skin or horn without feathers. */
export const bare = (material: number, colour: Rgb, gloss: number): Omit<Covering, 'lay' | 'area'> => ({
  material,
  colour,
  gloss,
  fur: 0,
  size: 0,
  shimmer: 0,
  mark: 1,
})
