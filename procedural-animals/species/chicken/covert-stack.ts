/*
 * Finds how high a wing's flight feathers and their coverts reach over the forearm. For each of a
 * few openings the wing is posed, its feathers are laid out as cards, and the cards are sampled,
 * moved to the forearm's plane and drawn as triangles into one shared height grid. The grid keeps
 * the highest value in each cell, so `near` answers for all those openings at once.
 */
import { covertOf, featherCard, type FeatherCard } from '../../core/build/feather-cards.ts'
import { buildFeatherList, layWingFeathers } from '../../core/rig/feathers.ts'
import {
  newWingFrame,
  solveWingFrame,
  wingAnglesRad,
  wingLengths,
  wingOpenness,
  type WingAngles,
  type WingPose,
} from '../../core/rig/wing.ts'
import { crossXyz, normalizeXyz, xyz, type ReadXyz } from '../../core/rig/xyz.ts'
import { lerp } from '../../core/scalar.ts'
import type { ChickenForm } from './form.ts'
import { chickenFeathers, chickenWing } from './wing.ts'

/** 0 folded, 1 gliding, and wider still. */
const OPENINGS = [0, 0.15, 0.3, 0.5, 0.7, 0.85, 1, 1.2]

/** The highest that flight feathers and their coverts reach over the forearm while the wing opens. Millimetres. */
export interface FeatherStack {
  /** Within `radius` of a point of the coverts' plane; −Infinity where no feather comes. */
  near: (x: number, y: number, radius: number) => number
}

/** Where the coverts lie, on a wing of a hen's length. */
const FIELD = { left: -14, right: 100, low: -38, high: 32 }

export function featherStack(form: ChickenForm): FeatherStack {
  const { wingK = 1 } = form
  // One cell is a square millimetre. With wingK 1 the grid starts at (−14, −38) and has 114
  // columns and 70 rows.
  const left = Math.floor(FIELD.left * wingK)
  const low = Math.floor(FIELD.low * wingK)
  const columns = Math.ceil(FIELD.right * wingK) - left
  const rows = Math.ceil(FIELD.high * wingK) - low
  const heights = new Float64Array(columns * rows).fill(-Infinity)

  const isNear: IsNear = (x, y, reach) =>
    x > left - reach && x < left + columns + reach && y > low - reach && y < low + rows + reach
  const draw = (card: FeatherCard, toField: ToField) => {
    const points = sampled(card, toField, isNear)
    for (let station = 0; station < STATIONS; station++) {
      for (let strip = 0; strip < STRIPS; strip++) {
        // Points lie station by station, seven to a station and three numbers each: station 1,
        // strip 2 starts at 27, and its neighbour on the next station at 48.
        const at = 3 * (station * (STRIPS + 1) + strip)
        const next = at + 3 * (STRIPS + 1)
        drawTriangle(points, at, next, at + 3)
        drawTriangle(points, at + 3, next, next + 3)
      }
    }
  }
  const drawTriangle = (points: Float64Array, a: number, b: number, c: number) => {
    const ax = points[a] - left
    const ay = points[a + 1] - low
    const bx = points[b] - left
    const by = points[b + 1] - low
    const cx = points[c] - left
    const cy = points[c + 1] - low
    const area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay)
    // Skips triangles seen edge-on, whose area can't be divided by. One with a NaN corner gets
    // past this test, but its bounds are NaN too, so the loops below never run.
    if (Math.abs(area) < 1e-9) return
    const toColumn = Math.min(columns - 1, Math.floor(Math.max(ax, bx, cx)))
    const toRow = Math.min(rows - 1, Math.floor(Math.max(ay, by, cy)))
    for (let y = Math.max(0, Math.ceil(Math.min(ay, by, cy))); y <= toRow; y++) {
      for (let x = Math.max(0, Math.ceil(Math.min(ax, bx, cx))); x <= toColumn; x++) {
        // The weights of corners b and c. Dividing by the signed area makes them right for either
        // winding, so triangles needn't be ordered.
        const ofB = ((x - ax) * (cy - ay) - (cx - ax) * (y - ay)) / area
        const ofC = ((bx - ax) * (y - ay) - (x - ax) * (by - ay)) / area
        const ofA = 1 - ofB - ofC
        // A little wider, so that no gaps stay between triangles.
        if (ofA < -0.08 || ofB < -0.08 || ofC < -0.08) continue
        const height = ofA * points[a + 2] + ofB * points[b + 2] + ofC * points[c + 2]
        const cell = y * columns + x
        // Keeping the maximum makes the order of cards and openings irrelevant.
        if (height > heights[cell]) heights[cell] = height
      }
    }
  }

  for (const opening of OPENINGS) drawWing(form, opening, draw)

  return {
    near(x, y, radius) {
      const column = Math.round(x - left)
      const row = Math.round(y - low)
      // The radius is rounded up to whole cells: 1.2 searches a disc of radius 2, which is 13
      // cells, and 0 just one.
      const reach = Math.ceil(radius)
      let highest = -Infinity
      for (let dy = -reach; dy <= reach; dy++) {
        for (let dx = -reach; dx <= reach; dx++) {
          if (dx * dx + dy * dy > reach * reach) continue
          // Cells beyond the grid are passed over, so a place far outside gives −Infinity rather
          // than an error.
          if (column + dx < 0 || column + dx >= columns || row + dy < 0 || row + dy >= rows) continue
          highest = Math.max(highest, heights[(row + dy) * columns + column + dx])
        }
      }
      return highest
    },
  }
}

type ToField = (point: readonly [number, number, number]) => [x: number, y: number, height: number]

function drawWing(
  form: ChickenForm,
  opening: number,
  draw: (card: FeatherCard, toField: ToField) => void,
): void {
  const { lengths: rowLengths, fold, glide } = chickenWing(form)
  const lengths = wingLengths(rowLengths)
  const feathers = buildFeatherList(chickenFeathers(form))
  // The pose stops at gliding; what an opening has beyond 1 only spreads the feathers further. At
  // 1.2 the joints glide and 0.2 is added to both openness values, up to their limits.
  const pose = between(fold, glide, Math.min(1, opening))
  const frame = solveWingFrame(newWingFrame(), 1, lengths, wingAnglesRad(pose))
  const wider = Math.max(0, opening - 1)
  const handOpen = Math.min(1.25, wingOpenness(pose.wrist, fold.wrist, glide.wrist) + wider)
  const armOpen = Math.min(1.2, wingOpenness(pose.elbow, fold.elbow, glide.elbow) + wider)

  const { wrist, dU: ulna, nU: up } = frame
  const across = normalizeXyz(crossXyz(xyz(), up, ulna))
  // Turns metres in the rig's space into millimetres from the wrist. The ulna's axis is negated so
  // that x grows toward the elbow, as on the coverts' plane.
  const toField: ToField = ([px, py, pz]) => {
    const x = px - wrist.x
    const y = py - wrist.y
    const z = pz - wrist.z
    const along = (axis: ReadXyz) => 1000 * (x * axis.x + y * axis.y + z * axis.z)
    return [-along(ulna), along(across), along(up)]
  }

  const { pri, sec } = layWingFeathers(feathers, frame, lengths, handOpen, armOpen)
  for (const laid of [...pri, ...sec]) {
    draw(featherCard(laid, 1), toField)
    // Not every feather has a covert; those that do are drawn twice, once as the feather and once
    // as its covert.
    const covert = covertOf(laid.f, feathers)
    if (covert) draw(featherCard(laid, 1, covert), toField)
  }
}

/**
 * Mixes the angles that `from` names; one left unset on either side counts as 0.
 */
function between(from: WingPose, to: WingPose, t: number): WingPose {
  const angles = Object.keys(from) as (keyof WingAngles)[]
  const mixed = angles.map((angle) => [angle, lerp(from[angle] ?? 0, to[angle] ?? 0, t)])
  return Object.fromEntries(mixed) as WingPose
}

const STATIONS = 24
const STRIPS = 6
/** Millimetres: half a card's thickness. */
const HALF_CARD = 0.25

type IsNear = (x: number, y: number, reach: number) => boolean

/** A grid of points on a card. Those far from the field stay NaN, and so draw nothing. */
function sampled(card: FeatherCard, toField: ToField, isNear: IsNear): Float64Array {
  const points = new Float64Array(3 * (STATIONS + 1) * (STRIPS + 1)).fill(NaN)
  for (let station = 0; station <= STATIONS; station++) {
    const along = Math.min(station / STATIONS, 0.999)
    const [middleX, middleY] = toField(card.point(along, 0))
    const widest = Math.max(card.halfWidth(along, -1), card.halfWidth(along, 1))
    // The margin is the card's half width and one station's length, in millimetres. A triangle
    // needs all its corners, so a row just outside the field must still be filled in for those
    // that reach into it.
    if (!isNear(middleX, middleY, 1000 * (widest + card.length / STATIONS))) continue
    for (let strip = 0; strip <= STRIPS; strip++) {
      const at = 3 * (station * (STRIPS + 1) + strip)
      // Strips 0, 3 and 6 fall at −1, 0 and 1 across the card. The 3 is half of STRIPS and must
      // change with it.
      const [x, y, height] = toField(card.point(along, strip / 3 - 1))
      points[at] = x
      points[at + 1] = y
      // The card's upper face is what coverts must clear, not its middle.
      points[at + 2] = height + HALF_CARD
    }
  }
  return points
}
