/*
 * Runs the lake's flat canvas picture behind the `LakeController` interface. The setters and
 * `follow` only store state; one loop callback glides the view towards its goal, ages the fishing
 * lines and repaints when something differs from the last picture. `view` is shared by reference
 * with the lines, so it is changed in place and not replaced. The valley's picture has to be
 * awaited before the loop is created, as each repaint starts from it.
 */
import { clamp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import { dominantBiome } from '#shared/world/lake/biomes.ts'
import { waterAt } from '#shared/world/lake/ground.ts'
import { LAKE_SHOP_POS } from '#shared/world/lake/map.ts'
import { easeShare } from '../../stage/ease.ts'
import { createLoadSteps } from '../../stage/load-steps.ts'
import { createWorldLoop } from '../../stage/view/world-loop.ts'
import type { LoadStep } from '../../stage/world-controller.ts'
import type { LakeController, LakeRod } from '../lake-controller.ts'
import { fromWorldX, fromWorldZ, LAKE_STEPS, toWorldX, toWorldZ } from '../terrain/index.ts'
import { drawMap, drawRods, drawWeather } from './draw-view.ts'
import { createLines } from './lines.ts'
import { valleyPicture } from './valley-picture.ts'
import { type FlatView, toMap, toPicture, viewScale } from './view.ts'

interface FlatOptions {
  /** Where the picture first looks. */
  start: Point
  onStep: (step: LoadStep) => void
}

/**
 * A screen with a pixel ratio of 3 still gets 1.5 canvas pixels for each CSS pixel, which bounds
 * the cost of a repaint.
 */
const MOST_PIXELS = 1.5
/**
 * A larger zoom shows more: the picture's height spans 300 map units times the zoom, so from 150
 * to 405.
 */
const ZOOM = { least: 0.5, most: 1.35 }
/** Nearer than this it has arrived, and is drawn no more until something changes. */
const ARRIVED = { centre: 0.02, zoom: 0.0005 }
/**
 * `reach` is in map units and goes through `toWorldX` and `toWorldZ`; `tip` is a height in world
 * units already.
 */
const ROD = { reach: 12.5, tip: 2.45 }
const KEEPER_HEIGHT = 1.1

/** A vector of length 1, or none for none. */
function unit({ x, y }: Point): Point {
  // The `|| 1` keeps a zero vector from dividing by zero, so it stays (0, 0); (3, 4) becomes (0.6,
  // 0.8).
  const length = Math.hypot(x, y) || 1
  return { x: x / length, y: y / length }
}

/** The valley from straight above, for where there is no 3-D. */
export async function createLake2D(
  canvas: HTMLCanvasElement,
  { start, onStep }: FlatOptions,
): Promise<LakeController> {
  const { step } = createLoadSteps(LAKE_STEPS, onStep)
  await step(1)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('sem canvas 2D')
  // Steps 2 to 4 are told from in here, and skipped when the picture is already painted.
  const picture = await valleyPicture(onStep)
  await step(5)
  await step(6)

  const pixels = Math.min(globalThis.devicePixelRatio || 1, MOST_PIXELS)
  const view: FlatView = { centre: start, zoom: 1, width: 1, height: 1 }
  const goal = { centre: start, zoom: 1 }
  const weather = { night: 0, rain: 0 }
  let rods: readonly LakeRod[] = []
  const lines = createLines(view)
  /** What the last picture showed. */
  let drawn = ''
  // No JSON text equals an empty string, so the next pass of the loop repaints the blank canvas.
  canvas.oncontextrestored = () => void (drawn = '')

  const rodTip = (at: Point, dir: Point) => {
    const { x, y } = unit(dir)
    return { x: toWorldX(at.x + ROD.reach * x), y: ROD.tip, z: toWorldZ(at.y + ROD.reach * y) }
  }

  function glide(dt: number): void {
    const share = easeShare(0.12, dt)
    const [dx, dy, dZoom] = [
      goal.centre.x - view.centre.x,
      goal.centre.y - view.centre.y,
      goal.zoom - view.zoom,
    ]
    // Without this snap the view would creep on by ever smaller amounts, and each of them would
    // cost a repaint.
    const isThere = Math.hypot(dx, dy) < ARRIVED.centre
    view.centre = isThere ? goal.centre : { x: view.centre.x + dx * share, y: view.centre.y + dy * share }
    view.zoom = Math.abs(dZoom) < ARRIVED.zoom ? goal.zoom : view.zoom + dZoom * easeShare(0.1, dt)
  }

  const loop = createWorldLoop((time, _, dt) => {
    glide(dt)
    // `age` stands first so that rain can't short-circuit it, and runs before `placed`, as it
    // drops expired lines.
    const isMoving = lines.age(time, dt) || weather.rain > 0.05
    const shown = JSON.stringify([view, weather.night, rods, lines.placed()])
    if (!isMoving && shown === drawn) return
    // Left empty while things move, so that one more picture follows the last movement and wipes
    // its final ring or line.
    drawn = isMoving ? '' : shown
    // Not in `resize`: it empties the canvas, and that would stay so while the valley stands still.
    const [width, height] = [view.width, view.height].map((side) => Math.round(side * pixels))
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height })
    // Changing the canvas's size resets the transform, so it is set afterwards; from here on
    // drawing counts in CSS pixels.
    context.setTransform(pixels, 0, 0, pixels, 0, 0)
    drawMap(context, picture, view)
    lines.drawRipples(context, time)
    drawRods(context, view, rods, rodTip)
    lines.draw(context, time)
    drawWeather(context, view, weather)
  })

  return {
    kind: '2d',
    resize(width, height) {
      // A size of 0 would make the scale 0, and `toMap` divides by it.
      view.width = Math.max(1, width)
      view.height = Math.max(1, height)
    },
    follow(point, zoom) {
      goal.centre = { x: point.x, y: point.y }
      goal.zoom = clamp(zoom, ZOOM.least, ZOOM.most)
    },
    turn() {},
    yaw: () => 0,
    setNight: (amount) => void (weather.night = amount),
    setRain: (amount) => void (weather.rain = amount),
    setRods: (list) => void (rods = list),
    setLines: lines.set,
    splash: (point) => lines.ripple(point, 1.6),
    dry: lines.dry,
    rodTip,
    // South of the stall, whose keeper is only seen from there.
    camera: () => ({ x: LAKE_SHOP_POS.x, y: LAKE_SHOP_POS.y + 200 }),
    farmer: () => ({ x: toWorldX(LAKE_SHOP_POS.x), y: KEEPER_HEIGHT, z: toWorldZ(LAKE_SHOP_POS.y) }),
    ground: ({ x, y }, lift = 0) => ({ x: toWorldX(x), y: lift, z: toWorldZ(y) }),
    project({ x, y: lift, z }) {
      // The scale is in pixels for each world unit: 600 pixels high at zoom 1 gives 2 for a map
      // unit and 20 here. `z` falls from 1 at the top edge to 0.75 at the bottom.
      const at = toPicture(view, { x: fromWorldX(x), y: fromWorldZ(z) }, lift)
      return { ...at, z: 1 - at.y / view.height / 4, scale: 10 * viewScale(view) }
    },
    pick(x, y) {
      const p = toMap(view, x, y)
      return { p, water: waterAt(p) !== null }
    },
    biome: () => dominantBiome(view.centre),
    ...loop,
    // Only the loop ends here: the valley's picture is shared with the postcard and must outlive
    // this screen.
    dispose: () => loop.stop(),
  }
}
