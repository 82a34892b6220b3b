import { mulberry32 } from '../noise.ts'
import {
  normalizeBuildOptions,
  QUALITY,
  type BuildOptions,
  type BuildRequest,
  type Quality,
} from '../quality.ts'
import type { RigRecord } from '../rig/rig.ts'
import { ELLIPSOID, FIN, SdfModel } from '../rig/sdf.ts'
import type { AnimalSpecies, RegionPlan, SpeciesParams } from '../species.ts'
import { meshRegion, type MeshPart } from './mesher.ts'

/** One individual before it is sculpted: enough to count its mesh jobs. */
export interface BuildPlan<Params extends SpeciesParams = SpeciesParams> {
  o: BuildOptions
  Q: Quality
  params: Params & { seed: number }
  rig: RigRecord
  reg: RegionPlan
}

export interface PreparedBuild<Params extends SpeciesParams = SpeciesParams> extends BuildPlan<Params> {
  model: SdfModel
}

/** Each thread of a build repeats this and comes to the same animal. */
export function planBuild<Params extends SpeciesParams>(
  species: AnimalSpecies<Params>,
  request?: BuildRequest,
): BuildPlan<Params> {
  const o = normalizeBuildOptions(request)
  // In doubles: a 32-bit product would make other animals of large seeds.
  const random = mulberry32((o.seed * 2654435761 + 12345) >>> 0)
  const params = { ...species.variation(random, o), ...o.overrides, seed: o.seed }
  const Q = QUALITY[o.quality]
  const rig = species.rig(params)
  return { o, Q, params, rig, reg: species.regions(rig, params, Q) }
}

export function prepare<Params extends SpeciesParams>(
  species: AnimalSpecies<Params>,
  request?: BuildRequest,
): PreparedBuild<Params> {
  const plan = planBuild(species, request)
  const model = new SdfModel()
  species.sculpt(model, plan.rig, plan.params)
  if (plan.params.minThick) thickenThinPrims(model, plan.Q.res, plan.params.minThick)
  return { ...plan, model }
}

/** Coarse cells would lose what is thinner than they are. */
export function thickenThinPrims(model: SdfModel, res: number, minThick: number): void {
  if (res < 1.9) return
  const limit = minThick * res
  for (const shape of model.prims) {
    const { type, P, thin, carve } = shape
    if (!thin) continue
    if (carve) {
      // It would cut a cavity into the thicker shape instead of a hollow: coats still find it, meshes don't.
      if (type === ELLIPSOID && 2 * Math.min(P[12], P[13], P[14]) <= limit) shape.part = 'unmeshed'
      continue
    }
    if (type === ELLIPSOID) for (const radius of [12, 13, 14]) P[radius] = Math.max(P[radius], limit)
    if (type === FIN) {
      P[12] = Math.max(P[12], limit)
      P[13] = Math.max(P[13], Math.min(limit, P[12]))
    }
  }
}

/** The meshes of one job's regions. */
export function meshJob(
  species: AnimalSpecies,
  request: BuildRequest,
  job: number,
  { model, reg }: PreparedBuild = prepare(species, request),
): MeshPart[] {
  return reg.jobs[job].map((region) => meshRegion(model, region))
}
