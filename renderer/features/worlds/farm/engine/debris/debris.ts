/*
 * Turns the farm's list of debris into breakable pieces. The table of looks gives each kind its
 * chip colours, tints and size, and is joined here with the kind's model and material. The
 * finished looks go to the shared breakables, which are then laid with the full list and handed to
 * the caller.
 */
import type { Material } from 'three'
import { type DebrisKind, type DebrisPiece, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import {
  type BreakableLook,
  type Breakables,
  createBreakables,
} from '../../../stage/breakables/breakables.ts'
import { variant } from '../../../stage/shapes/plants.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { BUSH_GREENS, DEBRIS_MODELS } from './models.ts'

const WOOD_CHIPS = ['#c48d52', '#a8723f', '#e0b57c', '#7a4f2c']
const STONE_CHIPS = ['#cfcac0', '#a9a9a0', '#8a8a84', '#e6e1d6']

interface Look {
  chips: readonly string[]
  /** One of them for each piece. */
  tints?: readonly string[]
  /**
   * Multiplies the model's size, 1 when left out; the three stones differ in size mainly by this.
   */
  scale?: number
  /** It lies flat and casts none. */
  noShadow?: true
  sunken?: true
}

const LOOKS: Record<DebrisKind, Look> = {
  mato: {
    tints: ['#3f9a2f', '#58b23a', '#4aa335', '#6cbd3c'],
    chips: ['#5cc43e', '#8fdc4f', '#c9e65a', '#3fae46'],
    noShadow: true,
  },
  galho: { tints: ['#8a5a32', '#7a4f2c', '#9a6a3c'], chips: WOOD_CHIPS, noShadow: true },
  arbusto: {
    tints: BUSH_GREENS,
    chips: ['#3fae46', '#6fd24a', '#a8723f', '#2f8f45'],
    scale: 1.05,
  },
  pedraP: { tints: ['#a7acb2', '#9aa0a6', '#b4b0a8'], chips: STONE_CHIPS, scale: 1.05, sunken: true },
  pedraM: { tints: ['#9ea3a8', '#8f949a', '#aaa59c'], chips: STONE_CHIPS, scale: 1.8, sunken: true },
  pedraG: { tints: ['#8a9096', '#979ba0', '#a19c93'], chips: STONE_CHIPS, scale: 2.7, sunken: true },
  toco: { chips: WOOD_CHIPS },
  tronco: { chips: WOOD_CHIPS },
}

/** All that lies on a new farm. */
export function addDebris(kit: StageKit): Breakables<DebrisPiece> {
  // These two kinds need materials of their own to move in the wind; the others fall back to the
  // kit's shared one.
  const swaying: Partial<Record<DebrisKind, Material>> = {
    mato: kit.lambert({ key: 'mato', wind: 1.1 }),
    arbusto: kit.lambert({ key: 'arbusto', wind: 0.3 }),
  }
  const lookOf = (kind: DebrisKind): BreakableLook<DebrisPiece> => {
    const { chips, tints, scale = 1, noShadow, sunken } = LOOKS[kind]
    return {
      geometry: DEBRIS_MODELS[kind]().geometry(),
      material: swaying[kind] ?? kit.propMat,
      shadow: !noShadow,
      chips,
      // Size and tint both follow from the piece's own `v`, so nothing has to be stored for them:
      // a pedraG with v = 0.5 gets 2.7 * (0.85 + 0.15) = 2.7. Kinds without tints keep the colours
      // of their model.
      instance: ({ v }) => ({
        s: scale * (0.85 + 0.3 * v),
        lift: sunken ? -0.08 : 0,
        tint: tints && variant(tints, v),
      }),
    }
  }
  const looks = Object.fromEntries(
    Object.keys(LOOKS).map((kind) => [kind, lookOf(kind as DebrisKind)]),
  ) as Record<DebrisKind, BreakableLook<DebrisPiece>>
  const debris = createBreakables(kit, looks)
  debris.lay(FARM_DEBRIS)
  return debris
}
