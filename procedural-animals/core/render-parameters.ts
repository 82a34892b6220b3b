import type { AnimalSpecies, SpeciesParams } from './species.ts'
import type { Rgb } from './vec.ts'

/** How a species' coat is drawn. Lengths in metres, colours in linear RGB. */
export interface RenderParameters {
  /** Colour of marks such as a cheetah's spots. */
  markColor?: Rgb
  strandDensity?: number
  clumpDensity?: number
  /** Factor on every fur length. */
  shellScale?: number
  /** Width of a hair card per metre of hair. */
  finWidth?: number
  /** Shorter hair gets no cards. */
  finMinLen?: number
  strandBlend?: number
  scaleEdge?: number
  featherEdge?: number
  denticles?: number
  /** Fur lengths between which raised hackles begin to show. */
  raiseLen?: readonly [from: number, to: number]
  leatherTint?: number
  leatherRelief?: number
  /** Colour of the light scattered under bare skin, and how far it wraps around. */
  skinScatter?: readonly [r: number, g: number, b: number, wrap: number]
  /** Light let through bare skin: everywhere, and how far by vertex. At 0 the vertex tells its relief's depth instead. */
  skinTrans?: readonly [number, number]
  noseRoughness?: number
  noseMarks?: number
  noseTint?: number
  /** Fur lengths between which tufts begin to show. */
  clumpLen?: readonly [from: number, to: number]
  /** From 0 to 1: how far a fur layer takes its shadow at the root. */
  shellShadowRoot?: number
  /** Pulls long hair toward the camera: metres per metre of hair, beyond a length. */
  shellDepthBias?: readonly [factor: number, beyond: number]
  /** How dense the fur is near the skin. */
  undercoat?: number
  /** One material per triangle, with hard borders. */
  flatMaterial?: boolean
  /** The surface attribute hides hair cards on fur. */
  finMask?: boolean
  /** Sharp borders between the first four materials. */
  matBorders?: boolean
  /** False: no hair cards at any quality. */
  fins?: boolean
  /** Colour factor on the body where no fur is drawn. */
  baseTone?: Rgb
  /** How steeply fur may grow longer, in metres per metre; false: as the coat says. */
  furSlope?: number | false
  /** Fur length from which the slope may be steeper. */
  furSlopeFree?: number
}

export const RENDER_DEFAULTS = {
  markColor: [0.016, 0.0105, 0.0075],
  strandDensity: 620,
  clumpDensity: 1,
  shellScale: 1,
  finWidth: 0.5,
  finMinLen: 0.0058,
  strandBlend: 0,
  scaleEdge: 1,
  featherEdge: 1,
  denticles: 0,
  raiseLen: [0.025, 0.05],
  leatherTint: 0,
  leatherRelief: 1,
  skinScatter: [0.85, 0.35, 0.25, 0.55],
  skinTrans: [0.5, 0],
  noseRoughness: 0.42,
  noseMarks: 0,
  noseTint: 0,
  clumpLen: [0.0055, 0.016],
  shellShadowRoot: 0,
  shellDepthBias: [0, 0],
  undercoat: 3,
  flatMaterial: false,
} as const satisfies RenderParameters

/** What a species says of its individual; `RENDER_DEFAULTS` holds for the rest. */
export const renderParams = (
  { render }: Pick<AnimalSpecies, 'render'>,
  params: SpeciesParams,
): RenderParameters => (typeof render === 'function' ? render(params) : render) ?? {}
