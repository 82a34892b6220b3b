import { hiddenPicture } from '#core/graphics/pictures.ts'
import { createLoadSteps, type LoadSteps } from '../../stage/load-steps.ts'
import type { LoadStep } from '../../stage/world-controller.ts'
import { nextFrame } from '#core/graphics/frames.ts'
import { LAKE_STEPS } from '../terrain/index.ts'
import { paintGround } from './paint-ground.ts'
import { sowPlants } from './paint-things.ts'
import { paintWater } from './paint-water.ts'
import { MAP_PICTURE } from './map-picture.ts'

/** Kept for as long as the program runs: the postcard and the lake's own screen show the same picture. */
let painting: Promise<HTMLCanvasElement> | undefined
/** How far it has come. */
let latest: LoadStep | undefined

async function paint({ step, pace }: LoadSteps): Promise<HTMLCanvasElement> {
  const { width, height, scale } = MAP_PICTURE
  const context = hiddenPicture(width * scale, height * scale)
  await step(2)
  await paintGround(context, (part) => pace(2, part))
  await step(3)
  sowPlants()
  await step(4)
  await paintWater(context, (part) => pace(4, part))
  return context.canvas
}

function startPainting(): Promise<HTMLCanvasElement> {
  const started = paint(createLoadSteps(LAKE_STEPS, (step) => void (latest = step)))
  // So that the next one tries again.
  started.catch(() => (painting = undefined))
  return started
}

/** The valley's ground and water from above, painted once. What `onStep` throws ends the wait, and not the painting. */
export async function valleyPicture(onStep?: (step: LoadStep) => void): Promise<HTMLCanvasElement> {
  painting ??= startPainting()
  const picture = painting
  const done = picture.then(() => true)
  let told: LoadStep | undefined
  while (!(await Promise.race([done, nextFrame()]))) {
    if (latest && latest !== told) onStep?.((told = latest))
  }
  return picture
}
