import type { MeshRegion } from './build/mesher.ts'
import type { SkinWeights } from './build/skin-weights.ts'
import type { Warp } from './build/warps.ts'
import type { BirdMotion } from './motion/bird/table.ts'
import type { QuadrupedMotion } from './motion/quadruped/table.ts'
import type { SnakeMotion } from './motion/snake/table.ts'
import type { SpiderMotion } from './motion/spider/table.ts'
import type { SwimmerMotion } from './motion/swimmer/table.ts'
import type { Random } from './noise.ts'
import type { BuildOptions, Quality, QualityTier } from './quality.ts'
import type { RenderParameters } from './render-parameters.ts'
import type { EyeSpec, Side } from './rig/eye-frame.ts'
import type { RigRecord } from './rig/rig.ts'
import type { Primitive, SdfModel } from './rig/sdf.ts'
import type { Rgb, Vec3 } from './vec.ts'

/**
 * A species: how its individuals are drawn, shaped, coloured and moved.
 * Building one calls these functions on several threads, which must come to the same animal: no clock, no
 * chance but the seed's, and nothing kept between calls. Without `Params` it is a species of any kind.
 */
export interface AnimalSpecies<Params extends SpeciesParams = any> {
  id: string
  name: string
  latin: string
  group: 'paws' | 'hooves' | 'birds' | 'swimmers' | 'others'
  plan: BodyPlan
  covering: 'fur' | 'skin' | 'feathers' | 'scales' | 'chitin'
  /** For catalogues. */
  variants?: readonly (string | SpeciesVariant)[]
  /** Draws one individual; always the same numbers in the same order. */
  variation: (random: Random, options: BuildOptions) => Params
  rig: (params: Params) => RigRecord
  /** Fills an empty model. */
  sculpt: (model: SdfModel, rig: RigRecord, params: Params) => void
  regions: (rig: RigRecord, params: Params, quality: Quality) => RegionPlan
  coat: (context: CoatContext<Params>) => CoatResult
  /** Whiskers, claws and the like, as a mesh of their own. */
  surfaces?: (context: SurfaceContext<Params>) => ExtraSurfaces | null
  eyeSpecs?: (params: Params, rig: RigRecord) => EyeEntry[]
  /** The table that the plan's motion engine reads. */
  motion?: QuadrupedMotion | BirdMotion | SwimmerMotion | SnakeMotion | SpiderMotion
  render?: RenderParameters | ((params: Params) => RenderParameters)
}

/** Which engine moves it. */
export type BodyPlan = 'quadruped' | 'bird' | 'swimmer' | 'snake' | 'spider'

export interface SpeciesVariant {
  id: string
  name: string
  latin: string
}

/** What the build reads of an individual's parameters. They are stored as JSON: plain data only. */
export interface SpeciesParams {
  /** Factor on the finished animal; 1 when absent or 0. */
  size?: number
  /** Changes of its proportions, after it is meshed and coloured. */
  warps?: Warp[]
  /** Thickness in metres that thin shapes keep, times the mesh's coarseness. */
  minThick?: number
  /** Chooses the motion table's variant. */
  variant?: string
  /** The build writes it: whatever the species or an override says is replaced. */
  seed?: number
}

export interface RegionPlan {
  /** Each list of regions is one worker's task. All regions in this order give the order of the vertices. */
  jobs: MeshRegion[][]
  /** How much a vertex shows where two regions overlap, from 0 to 1. Without it all of them show. */
  fade?: (x: number, y: number, z: number, region: string, inPatch: number) => number
}

/** The finished mesh before its warps, and what is known of each vertex. */
export interface CoatContext<Params extends SpeciesParams = SpeciesParams> {
  model: SdfModel
  rig: RigRecord
  params: Params
  pos: Float32Array
  nrm: Float32Array
  index: Uint32Array
  /** The shapes near each vertex. */
  lists: readonly (readonly Primitive[])[]
  /** Each vertex' region, as a number in `regionNames`. */
  regionOf: Uint8Array
  regionNames: readonly string[]
  /** 1 inside a patch. */
  patchOf: Uint8Array
  /** The bone that a vertex' region is fixed to, or −1. */
  rigidBone: Int16Array
  weights: SkinWeights
  /** Vertices. */
  nV: number
  fade: Float32Array
  rng: Random
  quality: QualityTier
  Q: Quality
}

/** What covers each vertex. */
export interface CoatResult {
  /** Where the hair lies: three numbers for a vertex. */
  comb: Float32Array
  /** Linear RGB and the material: four. */
  tint: Float32Array
  /** Distance in metres to the edge of the coat's pattern, negative inside it. */
  pattern?: Float32Array
  /** The same for marks. */
  mark?: Float32Array
  /** Metres. */
  furLen?: Float32Array
  /** The pattern's linear RGB and opacity: four. */
  patternColor?: Float32Array
  /** What the vertex' material makes of it: four. */
  surf?: Float32Array
  /** How steeply fur may grow longer around each vertex. */
  furSlope?: ArrayLike<number>
  /** For the build's own statistics. */
  stats?: object
}

export interface SurfaceContext<Params extends SpeciesParams = SpeciesParams> {
  rig: RigRecord
  params: Params
  Q: Quality
  quality: QualityTier
  model: SdfModel
}

/** A finished mesh, joined to the body's. */
export interface ExtraSurfaces extends Required<Omit<CoatResult, 'furSlope' | 'stats'>> {
  nV: number
  pos: Float32Array
  nrm: Float32Array
  /** Vertices count from 0 here. */
  index: Uint32Array
  skinIndex: Uint16Array
  skinWeight: Float32Array
}

export interface EyeEntry {
  side: Side
  spec: EyeSpec
  /** What the spec's centre is measured from. */
  headOrigin: Vec3
  /** `head` when absent. */
  bone?: string
  /** The first eye's look serves for all. */
  look?: EyeLook
}

/** How eyes look. Colours in linear RGB; what is absent takes the renderer's default. */
export interface EyeLook {
  pupil?: 'round' | 'slit' | 'bar'
  lids?: 'mammal' | 'bird' | 'none' | 'simple'
  /** False: only motion closes the eyes. */
  blink?: boolean
  /** Smallest and largest pupil, in radii of the iris. */
  pupilSize?: readonly [number, number]
  iris?: { inner?: Rgb; mid?: Rgb; hi?: Rgb; outer?: Rgb }
  sclera?: { color?: Rgb; visible?: boolean }
  lidColor?: Rgb
  /** Shadows at the lids' rim and under the upper lid. */
  shade?: { rim?: number; lid?: number }
  /** Brightness of the iris' rim. */
  limbus?: number
  lidSpec?: number
  /** How far a closing lid is lit like fur. */
  lidFur?: number
  glaze?: number
  ambient?: number
  lidHair?: number
  irisLight?: number
  fill?: number
  lidFlat?: number
  /** Metres of dark margin where the lids meet. */
  lidSeam?: number
  lidClump?: number
  irisTexture?: number
  lidFill?: number
  /** The lids close between fixed corners … */
  lidArc?: boolean
  /** … and meet at this share of the opening's height below its middle. */
  lidMeet?: number
  cornea?: number
  envSpecular?: number
}
