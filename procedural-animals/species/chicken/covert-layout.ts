import { finPolygonDistance, SdfModel } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { cardShapes, type CardShape } from './covert-card-shape.ts'
import { featherStack, type FeatherStack } from './covert-stack.ts'
import type { ChickenForm } from './form.ts'

// Lengths in millimetres, on the plane over the forearm.

/** Its height at the wrist, and how that grows along x and y. */
export type Plane = readonly [height: number, perX: number, perY: number]
export type Outline = readonly (readonly [x: number, y: number])[]
/** A height that something must stay above. */
type Sample = readonly [x: number, y: number, height: number]

export interface Slab {
  outline: Outline
  plane: Plane
  thickness: number
  /** Radius of its edges. */
  round: number
}

/** The shield itself lies below its plane; the lid, which joins it to the hand, above. */
interface CovertSlabs {
  core: Slab
  /** It melts into the rest over `blend` metres. */
  lid: Slab & { blend: number }
}

export interface CovertCard extends CardShape {
  /** How high it lies. */
  height: (x: number, y: number) => number
}

const CORE: Outline = [
  [-7, -6],
  [-4, -15],
  [4, -22],
  [18, -25],
  [36, -24],
  [52, -19],
  [64, -15],
  [71, -10],
  [74, -4],
  [72, 1],
  [67, 4],
  [60, 6],
  [50, 7],
  [38, 7.5],
  [26, 7],
  [15, 6],
  [6, 4],
  [-3, 1],
]
const LID: Outline = [
  [44, -22],
  [58, -31],
  [74, -31],
  [84, -19],
  [82, -12],
  [68, -14],
  [56, -16],
  [44, -18],
]

/** Room between a card's middle and its faces. */
const HALF_CARD = 0.25
/** How far a card is over the feathers, and over a card below it. */
const CARD_GAP = 0.3
const CARD_STEP = 0.3
const CARD_THICKNESS = 0.5
/** How high cards lie on the core: the lowest, and each above it. */
const ON_CORE = 0.3
const PER_RANK = 0.6
/** Beyond this distance from the core a card has its own plane. */
const DRAPE = 7

interface Layout extends CovertSlabs {
  stack: FeatherStack
  cards?: CovertCard[]
}

/** It takes long, and most chickens have the same. */
const layouts = new Map<string, Layout>()

function layoutOf(form: ChickenForm): Layout {
  const { wingK, priK, fwK } = form
  const key = JSON.stringify([wingK, priK, fwK])
  const known = layouts.get(key)
  if (known) return known
  const stack = featherStack(form)
  const layout = { stack, ...fitSlabs(stack, wingK) }
  layouts.set(key, layout)
  return layout
}

/** The covert shield of an adult's wing, which rests on its flight feathers whether it is folded or open. */
export const covertSlabs = (form: ChickenForm): CovertSlabs => layoutOf(form)

/** The small feathers along its edge. */
export function covertCards(form: ChickenForm): CovertCard[] {
  const layout = layoutOf(form)
  return (layout.cards ??= fitCards(layout, form.wingK))
}

const scaled = (outline: Outline, size: number): Outline => outline.map(([x, y]) => [x * size, y * size])

/** The signed distance to an outline, negative inside. */
function distanceTo(outline: Outline): (x: number, y: number) => number {
  const { P } = new SdfModel().fin({
    o: [0, 0, 0],
    u: [1, 0, 0],
    v: [0, 1, 0],
    t: 1,
    poly: outline,
    bone: '',
  })
  return (x, y) => finPolygonDistance(P, x, y)
}

export const heightOn = ([height, perX, perY]: Plane, x: number, y: number) => height + perX * x + perY * y

/** The points of a grid inside an outline. */
function pointsIn(outline: Outline, step = 1): [x: number, y: number][] {
  const inside = distanceTo(outline)
  const range = (axis: 0 | 1) => {
    const places = outline.map((point) => point[axis] / step)
    const first = Math.ceil(Math.min(...places))
    return Array.from({ length: Math.floor(Math.max(...places)) - first + 1 }, (_, i) => (first + i) * step)
  }
  const rows = range(1)
  return range(0).flatMap((x) => rows.filter((y) => inside(x, y) < 0).map((y): [number, number] => [x, y]))
}

interface Slopes {
  /** In steps. */
  x: readonly [from: number, to: number]
  y: readonly [from: number, to: number]
  step: number
}

/** Of the lowest planes above all samples, the one that costs least. */
function restingPlane(samples: readonly Sample[], { x, y, step }: Slopes, cost: (plane: Plane) => number) {
  const flat = Float64Array.from(peaks(samples).flat())
  let best: Plane = [0, 0, 0]
  let least = Infinity
  for (let alongX = x[0]; alongX <= x[1]; alongX++) {
    for (let alongY = y[0]; alongY <= y[1]; alongY++) {
      const perX = alongX * step
      const perY = alongY * step
      let height = -Infinity
      for (let at = 0; at < flat.length; at += 3) {
        height = Math.max(height, flat[at + 2] - perX * flat[at] - perY * flat[at + 1])
      }
      const plane: Plane = [height, perX, perY]
      const costs = cost(plane)
      if (costs >= least - 1e-9) continue
      least = costs
      best = plane
    }
  }
  return best
}

/** The samples that a plane above all of them can rest on: none is as low as what lies between its neighbours. */
function peaks(samples: readonly Sample[]): readonly Sample[] {
  const heights = new Map(samples.map(([x, y, height]) => [`${x} ${y}`, height]))
  const at = (x: number, y: number) => heights.get(`${x} ${y}`) ?? -Infinity
  return samples.filter(
    ([x, y, height]) => 2 * height > at(x - 1, y) + at(x + 1, y) && 2 * height > at(x, y - 1) + at(x, y + 1),
  )
}

/** How far a plane lies above the samples on average. */
function meanGap(samples: readonly Sample[]): (plane: Plane) => number {
  const mean = (axis: 0 | 1 | 2) => samples.reduce((sum, sample) => sum + sample[axis], 0) / samples.length
  const [x, y, height] = [mean(0), mean(1), mean(2)]
  return (plane) => heightOn(plane, x, y) - height
}

/** The mean square of a plane's heights at some places. */
function meanSquare(places: readonly (readonly [x: number, y: number])[]): (plane: Plane) => number {
  const mean = (of: (x: number, y: number) => number) =>
    places.reduce((sum, [x, y]) => sum + of(x, y), 0) / places.length
  const [x, y, xx, xy, yy] = [
    mean((px) => px),
    mean((_px, py) => py),
    mean((px) => px * px),
    mean((px, py) => px * py),
    mean((_px, py) => py * py),
  ]
  return ([height, perX, perY]) =>
    height * (height + 2 * perX * x + 2 * perY * y) + perX * (perX * xx + 2 * perY * xy) + perY * perY * yy
}

function fitSlabs(stack: FeatherStack, size = 1): CovertSlabs {
  const outline = scaled(CORE, size)
  const over = pointsIn(outline)
    .map(([x, y]): Sample => [x, y, stack.near(x, y, 1.2) + 0.45])
    .filter(([, , height]) => height > -Infinity)
  const plane = restingPlane(over, { x: [0, 60], y: [-40, 40], step: 0.005 }, meanGap(over))
  const thickness = Math.max(...outline.map(([x, y]) => heightOn(plane, x, y))) + 2
  const core = { outline, plane, thickness, round: 3.5 }

  // Its upper side goes on where the core's ends.
  const ofLid = scaled(LID, size)
  const lidThickness = 5.2 * size
  const places = pointsIn(ofLid)
  const overLid = places.map(([x, y]): Sample => [x, y, stack.near(x, y, 1.5) + 0.4])
  const squareOf = meanSquare(places)
  const lidPlane = restingPlane(overLid, { x: [-30, 30], y: [-40, 40], step: 0.01 }, ([height, perX, perY]) =>
    squareOf([height + lidThickness - plane[0], perX - plane[1], perY - plane[2]]),
  )
  const lid = {
    outline: ofLid,
    plane: lidPlane,
    thickness: lidThickness,
    round: 2.4 * size,
    blend: 0.008 * size,
  }
  return { core, lid }
}

interface PlacedCard {
  shape: CardShape
  contains: (x: number, y: number) => boolean
  plane: Plane
  /** How many cards it lies on, one on another. */
  rank: number
}

function fitCards({ core, stack }: Layout, size = 1): CovertCard[] {
  const toCore = distanceTo(core.outline)
  const drape = DRAPE * size
  const placed: PlacedCard[] = []
  const place = (shape: CardShape): PlacedCard => {
    const outlineDistance = distanceTo(shape.outline)
    const floor = ([x, y]: readonly [number, number]): Sample => {
      const below = placed.filter((card) => card.contains(x, y))
      const overFeathers = stack.near(x, y, 1.2) + CARD_GAP + HALF_CARD
      const overCards = below.map((card) => heightOn(card.plane, x, y) + CARD_THICKNESS + CARD_STEP)
      return [x, y, Math.max(overFeathers, ...overCards)]
    }
    const over = pointsIn(shape.outline)
      .filter(([x, y]) => toCore(x, y) >= 0)
      .map(floor)
      .filter(([, , height]) => height > -Infinity)
    const onCore = pointsIn(shape.outline, 0.5).filter(([x, y]) => toCore(x, y) <= drape)
    const under = placed.filter((card) => onCore.some(([x, y]) => card.contains(x, y)))
    const card: PlacedCard = {
      shape,
      contains: (x, y) => outlineDistance(x, y) < 0,
      plane: over.length
        ? restingPlane(over, { x: [-10, 30], y: [-20, 20], step: 0.01 }, meanGap(over))
        : [stack.near(...shape.origin, 3) + CARD_GAP + HALF_CARD, 0, 0],
      rank: 1 + Math.max(-1, ...under.map(({ rank }) => rank)),
    }
    placed.push(card)
    return card
  }

  const shapes = cardShapes(toCore, size)
  const even = shapes.map((shape, i) => (i % 2 ? null : place(shape)))
  const cards = shapes.map((shape, i) => even[i] ?? place(shape))
  return cards.map(({ shape, plane, rank }) => ({
    ...shape,
    height(x, y) {
      const own = heightOn(plane, x, y)
      const onCore = heightOn(core.plane, x, y) + ON_CORE + PER_RANK * rank
      return lerp(onCore, own, smoothstep(0, drape, toCore(x, y)))
    },
  }))
}
