import type { BirdSkin, Plumage } from '../../kit/bird-coat.ts'
import type { CoatArea } from './palette.ts'

/** What covers a vertex, and where on the bird that is. */
export interface Covering extends Plumage {
  area: CoatArea
}
export type Painter = (skin: BirdSkin) => Covering

/** How much plumage shimmers where a breed says nothing of it. */
export const SHIMMER = 0.1
