import type { Bone, Joints } from '../../core/rig/rig.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Rgb, Vec3 } from '../../core/vec.ts'
import { detailScale, spiderDims, type SpiderDims } from './dims.ts'
import { spiderPalette, type SpiderPalette } from './palette.ts'
import type { SpiderParams } from './variation.ts'

/** What the painting of a whole spider shares. Metres. */
export interface CoatPlan {
  params: SpiderParams
  dims: SpiderDims
  J: Joints
  palette: SpiderPalette
  tarantula: boolean
  /** A millimetre on a wolf spider. */
  mm: number
  /** The coat's patterns are drawn at this scale: per metre. */
  patternScale: number
  contrast: number
}

/** A vertex, and what varies from place to place: coarse and fine, from −0.5 to 0.5. */
export interface Skin {
  point: Vec3
  normal: Vec3
  bone: Bone
  coarse: number
  fine: number
}

/** What covers a vertex. Lengths in metres; distances in pattern scale, negative inside. */
export interface Cover {
  colour: Rgb
  hair: number
  gloss: number
  /** Where the hair lies. */
  lay: Vec3
  /** Horn instead of chitin. */
  horn?: boolean
  pattern?: { distance: number; colour: Rgb; strength: number }
  mark?: number
}

export function coatPlan({ rig, params }: CoatContext<SpiderParams>): CoatPlan {
  const dims = spiderDims(params)
  return {
    params,
    dims,
    J: rig.J,
    palette: spiderPalette(params),
    tarantula: params.variant === 'tarantula',
    mm: 0.001 * detailScale(dims),
    patternScale: 0.33 / dims.unit,
    contrast: params.patternContrast,
  }
}
