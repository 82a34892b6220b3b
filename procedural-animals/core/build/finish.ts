/*
 * Takes the meshed parts through to the finished animal data: merging, sharpening, skin weights,
 * coat, extra surfaces and warps, in that order. Weights and coat are computed on the unwarped
 * mesh in the rig's own space, and the warps, with the overall size last in their list, are
 * applied to the joined arrays afterwards. Joints and eyes go through the same warp so that they
 * still fit the mesh.
 */
import { jsonSafe, type AnimalData, type AnimalEye, type BuildStats } from '../animal-data.ts'
import { mulberry32 } from '../noise.ts'
import type { BuildRequest } from '../quality.ts'
import { RENDER_DEFAULTS, renderParams, type RenderParameters } from '../render-parameters.ts'
import { eyeFrame } from '../rig/eye-frame.ts'
import { mapRig } from '../rig/rig.ts'
import type { AnimalSpecies, CoatResult } from '../species.ts'
import { animalArrays } from './animal-arrays.ts'
import { paintBareMarks } from './bare-marks.ts'
import { FUR_SLOPE_DEFAULTS, shortenFurOnSlopes } from './fur-slope.ts'
import { mergeRegions, type MergedMesh } from './merge.ts'
import type { MeshPart } from './mesher.ts'
import { prepare, type PreparedBuild } from './prepare.ts'
import { seamSinkStats } from './seam-sink.ts'
import { sharpenVertices } from './sharpen.ts'
import { computeSkinWeights } from './skin-weights.ts'
import { composeWarps, warpMesh, warpScaleAt, type PointFunction } from './warps.ts'

/**
 * Called with a stage's name just before that stage begins.
 */
export type Progress = (label: string) => void

/** Turns the meshes of all jobs into one coloured animal that can move. */
export function finishBuild(
  species: AnimalSpecies,
  request: BuildRequest,
  jobs: readonly (readonly MeshPart[])[],
  build: PreparedBuild = prepare(species, request),
  progress: Progress = () => {},
): AnimalData {
  const { o, Q, params, rig, model } = build
  const started = performance.now()
  const mesh = mergeRegions(jobs, build)
  // Sharpening moves vertices, so it comes before the weights and the coat, which both work from
  // the mesh.
  if (model.prims.some(({ sharpen }) => sharpen)) sharpenVertices(mesh, mesh.hOf)
  progress('weights')
  const weights = computeSkinWeights(mesh, rig)
  const weighted = performance.now()
  const seam = seamSinkStats(mesh)

  progress('coat')
  // The coat's random numbers depend on the seed alone, so a build can be repeated. The shift
  // keeps the state a whole unsigned 32-bit number: seed 1 gives 7936.
  const rng = mulberry32((o.seed * 7919 + 17) >>> 0)
  const coat = species.coat({ ...mesh, model, rig, params, weights, rng, quality: o.quality, Q })
  const render = renderParams(species, params)
  // This shortens the coat's fur lengths in place, so it has to run before the arrays are put
  // together.
  const furStats = Q.shells > 0 ? limitFur(coat, mesh, render) : undefined
  if (Q.shells <= 0) {
    paintBareMarks(coat, mesh.index, mesh.nV, mesh.pos, render.markColor ?? RENDER_DEFAULTS.markColor)
  }
  const coated = performance.now()

  const extra = species.surfaces?.({ rig, params, Q, quality: o.quality, model })
  // A size that is absent or 0 counts as 1.
  const size = params.size || 1
  const arrays = animalArrays(mesh, weights, coat, size, extra?.nV ? extra : undefined)
  // Counted from the joined arrays, because the species' extra surfaces add vertices that the
  // merged mesh doesn't have.
  const nV = arrays.pos.length / 3
  const warp = composeWarps([...(params.warps ?? []), size === 1 ? null : { type: 'scale', k: size }])
  if (warp) warpMesh(arrays.pos, arrays.nrm, warp)
  // The coat's own stats come last and replace any of the same name. The time for weights includes
  // merging and sharpening.
  const stats: BuildStats = {
    nV,
    tris: arrays.index.length / 3,
    prims: model.prims.length,
    bones: rig.BONES.length,
    weightsMs: Math.round(weighted - started),
    coatMs: Math.round(coated - weighted),
    ...furStats,
    ...(seam.samples && { seamMaxMm: rounded(seam.max * 1000, 2), seamSinkMm: rounded(seam.sink * 1000, 2) }),
    ...coat.stats,
  }
  // The joints are warped along with the mesh, while refJoints keeps the rig's unwarped ones. The
  // seam's sink is scaled by size with 15% to spare: 0.002 at size 1 gives 0.0023.
  return {
    version: 1,
    species: species.id,
    seed: o.seed,
    quality: o.quality,
    params: jsonSafe(params),
    nV,
    ...arrays,
    seamSink: rounded(seam.sink * size * 1.15, 6),
    joints: warp ? mapRig(rig, warp).J : rig.J,
    bones: rig.BONES.map(({ name, parent, headJ, tailJ, region, group }) => ({
      name,
      parent,
      headJ,
      tailJ,
      region,
      group,
    })),
    refJoints: rig.J,
    eyes: placeEyes(species, build, warp),
    prims: model.prims.map(({ type, P, bone, group, part, carve, tag, k }) => ({
      type,
      P: Array.from(P),
      bone,
      group,
      part,
      carve,
      tag,
      k,
    })),
    stats,
  }
}

const rounded = (value: number, digits: number) => Math.round(value * 10 ** digits) / 10 ** digits

function limitFur(
  { furLen, tint, furSlope: perVertex }: CoatResult,
  { pos, index, nV }: MergedMesh,
  { furSlope = FUR_SLOPE_DEFAULTS.slope, furSlopeFree: free }: RenderParameters,
): Partial<BuildStats> | undefined {
  // Without fur lengths, or with the slope set to false, nothing is cut and the stats get no fur
  // entries. An undefined slope means the default instead.
  if (!furLen || furSlope === false) return undefined
  const { shortened, maxCut } = shortenFurOnSlopes(furLen, pos, index, nV, tint, {
    slope: furSlope,
    free,
    perVertex,
  })
  return { furSlopeShortened: shortened, furSlopeMaxCutMm: rounded(maxCut * 1000, 1) }
}

function placeEyes(
  species: AnimalSpecies,
  { params, rig }: PreparedBuild,
  warp: PointFunction | null,
): AnimalEye[] {
  return (species.eyeSpecs?.(params, rig) ?? []).map(
    ({ side, spec, headOrigin, bone = 'head', look = {} }) => {
      // The frame is found in the unwarped rig. The warp then moves its centre and gives a scale,
      // measured at the centre's old place; the rest of the frame stays as it was.
      const frame = eyeFrame(spec, headOrigin, side)
      const { c } = frame
      return {
        side,
        bone,
        ...frame,
        c: warp ? warp(c) : c,
        scale: warp ? warpScaleAt(warp, c) : 1,
        spec,
        look,
      }
    },
  )
}
