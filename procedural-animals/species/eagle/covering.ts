import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { bare, type BirdSkin, type Plumage } from '../../kit/bird-coat.ts'

/** What covers a vertex. */
export interface Covering extends Plumage {
  /** How much of a young bird's white blotches show there, 0 to 1. */
  blotched: number
}
export type Painter = (skin: BirdSkin) => Covering

type Look = Pick<Covering, 'colour' | 'fur' | 'size' | 'gloss' | 'lay'> & { blotched?: number }

export const feathers = ({ blotched = 0, ...look }: Look): Covering => ({
  ...look,
  blotched,
  material: MATERIAL.FEATHER,
  shimmer: 0,
  mark: 1,
})

export const bareSkin = (material: number, colour: Rgb, gloss: number, lay: Covering['lay']): Covering => ({
  ...bare(material, colour, gloss),
  lay,
  blotched: 0,
})
