import { hiddenPicture } from '#core/graphics/pictures.ts'
import { lerp } from '#shared/numbers.ts'
import { spotDepth } from '#shared/world/lake/ground.ts'
import { FISHING_SPOTS, type FishingSpot } from '#shared/world/lake/spots.ts'
import { fractionsOf, type Rgb } from '../terrain/colour.ts'
import { WATER_PALETTES } from '../terrain/index.ts'
import { onTheMap } from './map-picture.ts'
import { tracePolygon } from './trace.ts'

/** Between two samples, in map units. */
const STEP = 6

/** The depths between which one colour turns into the next. */
const BANDS = [0, 0.3, 0.6, 0.95]

function depthColour(colours: readonly Rgb[], depth: number): number[] {
  const band = depth < BANDS[1] ? 0 : depth < BANDS[2] ? 1 : 2
  const share = Math.min(1, (depth - BANDS[band]) / (BANDS[band + 1] - BANDS[band]))
  return colours[band].map((from, i) => 255 * lerp(from, colours[band + 1][i], share))
}

/** The colours of a spot's box, a pixel for each sample. */
async function depthPicture(spot: FishingSpot, pause: () => Promise<void>): Promise<HTMLCanvasElement> {
  const { id, box, depth } = spot
  const colours = WATER_PALETTES[id].slice(0, 4).map((colour) => fractionsOf(colour!))
  const width = Math.ceil((box.x1 - box.x0) / STEP) + 1
  const height = Math.ceil((box.y1 - box.y0) / STEP) + 1
  const context = hiddenPicture(width, height)
  const image = context.createImageData(width, height)
  for (let row = 0, at = 0; row < height; row++) {
    for (let column = 0; column < width; column++, at += 4) {
      const point = { x: box.x0 + column * STEP, y: box.y0 + row * STEP }
      image.data.set([...depthColour(colours, Math.max(depth.min ?? 0, spotDepth(spot, point))), 255], at)
    }
    await pause()
  }
  context.putImageData(image, 0, 0)
  return context.canvas
}

/** `pause` is asked again and again. */
export async function paintWater(
  context: CanvasRenderingContext2D,
  pause: (done: number) => Promise<void>,
): Promise<void> {
  // An earlier spot's water lies over a later one's, as when somebody fishes there.
  for (const [i, spot] of FISHING_SPOTS.toReversed().entries()) {
    const depths = await depthPicture(spot, () => pause(i / FISHING_SPOTS.length))
    onTheMap(context, () => {
      for (const poly of spot.polys) {
        context.save()
        tracePolygon(context, poly)
        context.clip()
        const { x0, y0 } = spot.box
        // A pixel's colour is that of its middle.
        const corner = -STEP / 2
        context.drawImage(depths, x0 + corner, y0 + corner, depths.width * STEP, depths.height * STEP)
        context.restore()
      }
    })
  }
}
