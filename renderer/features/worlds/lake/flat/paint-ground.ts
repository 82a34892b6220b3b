/*
 * Paints the valley's land as a shaded picture. It samples height and colour on a grid, with a
 * pause after each row, then lights each sample by its neighbours, and finally stretches the
 * result, one pixel for each sample, over the map's picture. The shading reads the row below, so
 * all heights have to be sampled first.
 */
import { hiddenPicture } from '#core/graphics/pictures.ts'
import { clamp } from '#shared/numbers.ts'
import { valleyAt, valleyColor } from '../terrain/index.ts'
import { MAP_PICTURE, onTheMap } from './map-picture.ts'

/** Between two samples of the ground, in map units. */
const STEP = 10
/**
 * One more than the steps, so that both ends have a sample: 100 units would take 11.
 */
const COLUMNS = Math.ceil(MAP_PICTURE.width / STEP) + 1
const ROWS = Math.ceil(MAP_PICTURE.height / STEP) + 1

/** Light comes from the north-west, and higher ground is lighter. */
function brightness(heights: Float32Array, column: number, row: number): number {
  // Beyond the edge the nearest sample inside counts, so border samples need no case of their own.
  const height = (x: number, y: number) => heights[clamp(y, 0, ROWS - 1) * COLUMNS + clamp(x, 0, COLUMNS - 1)]
  const slope =
    (height(column + 1, row) - height(column - 1, row) + height(column, row + 1) - height(column, row - 1)) /
    2
  // Level ground at height 0 keeps its colour with 1, and at height 10 gets 1.08; the limits keep
  // steep places from going black or glaring.
  return clamp(1 - 0.35 * slope + 0.008 * height(column, row), 0.55, 1.25)
}

/** `pause` is asked after each row. */
export async function paintGround(
  context: CanvasRenderingContext2D,
  pause: (done: number) => Promise<void>,
): Promise<void> {
  const heights = new Float32Array(COLUMNS * ROWS)
  const colours = new Float32Array(heights.length * 3)
  for (let row = 0; row < ROWS; row++) {
    for (let column = 0; column < COLUMNS; column++) {
      const point = { x: MAP_PICTURE.x + column * STEP, y: MAP_PICTURE.y + row * STEP }
      const sample = valleyAt(point)
      const at = row * COLUMNS + column
      heights[at] = sample.h
      colours.set(valleyColor(point, sample).rgb, at * 3)
    }
    await pause(row / ROWS)
  }

  const ground = hiddenPicture(COLUMNS, ROWS)
  const image = ground.createImageData(COLUMNS, ROWS)
  for (let at = 0; at < heights.length; at++) {
    const light = brightness(heights, at % COLUMNS, Math.floor(at / COLUMNS))
    // What is brighter than white stays white.
    for (let i = 0; i < 3; i++) image.data[at * 4 + i] = colours[at * 3 + i] * 255 * light
    image.data[at * 4 + 3] = 255
  }
  ground.putImageData(image, 0, 0)

  onTheMap(context, () => {
    context.imageSmoothingQuality = 'high'
    context.drawImage(ground.canvas, MAP_PICTURE.x, MAP_PICTURE.y, COLUMNS * STEP, ROWS * STEP)
  })
}
