/*
 * Builds the valley in six reported steps and returns its controller. The pieces are added to the
 * scene of one shared kit, and what needs freeing goes to the surface's `keep`, so a failed build
 * is undone by disposing of the surface. Order matters: ground before plants, the sky before the
 * water that mirrors it, the tackle before the weather that takes its ripple. Long work pauses
 * through `pace`, and chunks out of sight of the start are left to `createGrowth`.
 */
import { Fog } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import type { Point } from '#shared/world/geometry.ts'
import { createLoadSteps, type LoadSteps } from '../../stage/load-steps.ts'
import type { LoadStep } from '../../stage/world-controller.ts'
import { createWorldSurface } from '../../stage/world-surface.ts'
import type { LakeController } from '../lake-controller.ts'
import { LAKE_STEPS, sowValleyDecor } from '../terrain/index.ts'
import { detailTexture } from './ground/detail-texture.ts'
import { groundMaterial } from './ground/ground-material.ts'
import { createGround } from './ground/ground.ts'
import { createGrowth, nearestFirst, toChunk } from './ground/growth.ts'
import { createLakeKit } from './lake-kit.ts'
import { createLakeView, SHOWN_BEYOND } from './lake-view.ts'
import { createPlants } from './plants/plants.ts'
import { addFurnishings } from './props/furnishings.ts'
import { addLandmarks } from './props/landmarks.ts'
import { addHeavens } from './sky/heavens.ts'
import { addWeather } from './sky/weather.ts'
import { addTackle } from './tackle/tackle.ts'
import { shoreMap } from './water/shore-map.ts'
import { addWaters } from './water/waters.ts'

export interface LakeOptions {
  profile: GraphicsProfile
  /** Where the camera first looks. */
  start: Point
  onStep: (step: LoadStep) => void
}

/** Builds the valley on its canvas. Nothing moves before `start`; should it fail, nothing is left behind. */
export async function createLakeEngine(
  canvas: HTMLCanvasElement,
  { profile, start, onStep }: LakeOptions,
): Promise<LakeController> {
  // A copy, so that changes to it stay out of the caller's profile.
  const prof = { ...profile }
  const loading = createLoadSteps(LAKE_STEPS, onStep)
  await loading.step(1)
  const surface = createWorldSurface(canvas, prof)
  try {
    // With a bare `return`, a rejected build would pass by the `catch` and leave the surface open.
    return await buildValley(surface, prof, start, loading)
  } catch (error) {
    surface.dispose()
    throw error
  }
}

async function buildValley(
  surface: Surface,
  prof: GraphicsProfile,
  start: Point,
  { step, pace }: LoadSteps,
): Promise<LakeController> {
  const { keep } = surface
  const detail = prof.detail ? keep(await detailTexture(surface.renderer, () => pace(1, 0.3))) : undefined
  const shores = keep(await shoreMap(() => pace(1, 0.7)))
  const ground = createGround({ keep, prof, material: keep(groundMaterial(detail)), detailed: !!detail })
  const { kit, frame } = createLakeKit(surface, prof, ground, start)
  const { scene, shared } = kit
  scene.add(...ground.chunks.map(({ group }) => group))
  // Lights hold their shadow maps, instanced meshes their buffers.
  keep({ dispose: () => scene.traverse((object) => object.dispose()) })
  const fog = (scene.fog = new Fog(0, 1, prof.far))
  const heavens = addHeavens(kit, fog)

  await step(2)
  const { target } = shared
  // Just the chunks within sight of the start are built before the first picture, the nearest
  // first.
  const around = nearestFirst(ground.chunks, start).filter(
    (chunk) => toChunk(chunk, target.value) <= prof.far + SHOWN_BEYOND,
  )
  for (const [done, chunk] of around.entries()) {
    // `raise` works while it is iterated, so the build can pause after each row. With 20 chunks,
    // the fifth reports a share of 4 / 20 = 0.2.
    for (const _row of ground.raise(chunk)) await pace(2, done / around.length)
  }

  await step(3)
  const sowing = sowValleyDecor(prof.density)
  // Stepped by hand because the decor is the generator's return value, which `for...of` would
  // drop.
  let row = sowing.next()
  for (; !row.done; row = sowing.next()) await pace(3, 0)
  const plant = createPlants(kit, row.value)
  for (const [done, chunk] of around.entries()) {
    plant(chunk)
    await pace(3, done / around.length)
  }

  await step(4)
  addWaters(kit, shores, heavens.mirrored)
  addLandmarks(kit)

  await step(5)
  const { farmer } = addFurnishings(kit)
  const tackle = addTackle(kit)
  addWeather(kit, tackle.ripple)

  await step(6)
  return createLakeView({
    surface,
    kit,
    start,
    chunks: ground.chunks,
    grow: createGrowth(ground, plant),
    turnSky: heavens.turn,
    frame,
    tackle,
    farmer,
  })
}
