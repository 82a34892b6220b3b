/*
 * Keeps the fishing lines and water rings of a flat picture and draws them. `set` brings the held
 * lines into step with the full list it is given, `dry` adds short-lived ones, and `age` drops
 * what has expired and turns landings and tugs into rings. `age` belongs before the drawing calls
 * of a frame, since those draw whatever is still held. Places are stored in map or world units and
 * converted at each draw, so everything stays put on the map while the view glides.
 */
import type { Vector3Like } from 'three'
import { frameTime } from '#core/graphics/frames.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { waterAt } from '#shared/world/lake/ground.ts'
import { easeShare } from '../../stage/ease.ts'
import type { LakeLine } from '../lake-controller.ts'
import { worldToPicture } from './draw-view.ts'
import { type FlatView, toPicture, viewScale } from './view.ts'

const FLIGHT_MS = 750
const DRY_MS = 1600
const RIPPLE_MS = 1400
const ARC_PX = 30
/** A bobber that moves by more has been cast again. */
const SAME_PLACE = 0.5

interface Line {
  tip: Vector3Like
  to: Point
  biting: boolean
  fighting: boolean
  castAt: number
  hasLanded: boolean
  /** Only of a cast on dry ground, which ends by itself. */
  dryUntil?: number
}

interface Ripple extends Point {
  born: number
  size: number
  lava: boolean
}

/** The fishing lines in a flat picture, and the rings that they leave on the water. */
export function createLines(view: FlatView) {
  // Keyed by the line's id, or by `dry-1`, `dry-2` and so on, so that several dry casts can lie
  // there at once.
  const lines = new Map<string, Line>()
  let ripples: Ripple[] = []
  let dryCasts = 0

  const cast = (tip: Vector3Like, to: Point, more?: Partial<Line>): Line => ({
    tip,
    to: { x: to.x, y: to.y },
    biting: false,
    fighting: false,
    castAt: frameTime(),
    hasLanded: false,
    ...more,
  })

  function ripple({ x, y }: Point, size: number, lava = false): void {
    ripples.push({ x, y, size, lava, born: frameTime() })
  }

  function drawLine(context: CanvasRenderingContext2D, line: Line, time: number): void {
    // Stops at 1, which keeps the bobber at its landing place after the flight; 375 ms after the
    // cast it is 0.5.
    const flown = Math.min(1, (time - line.castAt) / FLIGHT_MS)
    const tip = worldToPicture(view, line.tip)
    const landing = toPicture(view, line.to)
    const tug = line.biting ? 2 * Math.sin(time / 50) : line.fighting ? 3 * Math.sin(time / 70) : 0
    const x = tip.x + (landing.x - tip.x) * flown
    // The arc is subtracted because y grows downwards: 30 pixels up at half way, and nothing at
    // either end.
    const y = tip.y + (landing.y - tip.y) * flown - Math.sin(flown * Math.PI) * ARC_PX + tug
    context.strokeStyle = 'rgb(248 250 252 / 0.85)'
    context.lineWidth = 1
    context.beginPath()
    context.moveTo(tip.x, tip.y)
    // The control point lies 10 pixels below the lower end, which makes the line sag.
    context.quadraticCurveTo((tip.x + x) / 2, Math.max(tip.y, y) + 10, x, y)
    context.stroke()
    // Canvas angles run clockwise from the right, so the half that starts at pi is the upper one:
    // red above, pale below.
    for (const [colour, from] of [
      ['#ef4444', Math.PI],
      ['#f8fafc', 0],
    ] as const) {
      context.fillStyle = colour
      context.beginPath()
      context.arc(x, y - 2, 3.5, from, from + Math.PI)
      context.fill()
    }
  }

  return {
    ripple,
    set: (list: readonly LakeLine[]): void => {
      for (const { id, tip, to, biting, fighting = false } of list) {
        const held = lines.get(id)
        // `to` and `castAt` stay as they were, so the flight doesn't start again. Small shifts are
        // measured from the place of the cast and don't add up unnoticed.
        if (held && distance(held.to, to) <= SAME_PLACE) Object.assign(held, { tip, biting, fighting })
        else lines.set(id, cast(tip, to, { biting, fighting }))
      }
      // Dry casts are not in the list, so they are spared here and left for `age` to remove.
      for (const [id, { dryUntil }] of lines)
        if (dryUntil === undefined && !list.some((line) => line.id === id)) lines.delete(id)
    },
    dry: (tip: Vector3Like, to: Point): void => {
      lines.set(`dry-${++dryCasts}`, cast(tip, to, { dryUntil: frameTime() + DRY_MS }))
    },
    /** Where they are. */
    placed: () => [...lines.values()].map(({ tip, to }) => [tip, to]),
    /** Gives whether anything of them moves. */
    age(time: number, dt: number): boolean {
      ripples = ripples.filter(({ born }) => time - born < RIPPLE_MS)
      let isMoving = false
      for (const [id, line] of lines) {
        const { to, dryUntil = Infinity } = line
        const isTugged = line.biting || line.fighting
        // Asked before the line is removed or marked as landed, so that frame still counts as
        // moving and gets drawn.
        isMoving ||= isTugged || !line.hasLanded
        if (time >= dryUntil) lines.delete(id)
        // A dry cast goes no further: it leaves no rings and counts as moving until its time is
        // up.
        if (dryUntil < Infinity || time - line.castAt < FLIGHT_MS) continue
        // The first pass after the flight leaves one ring; later ones come at random, and only
        // while the line is tugged.
        if (!line.hasLanded) ripple(to, 1, waterAt(to)?.spot.kind === 'lava')
        else if (isTugged && Math.random() < easeShare(0.08, dt)) ripple(to, 0.8)
        line.hasLanded = true
      }
      return isMoving || ripples.length > 0
    },
    drawRipples(context: CanvasRenderingContext2D, time: number): void {
      const scale = viewScale(view)
      context.lineWidth = 1.5
      for (const { born, size, lava, ...point } of ripples) {
        const age = (time - born) / RIPPLE_MS
        const { x, y } = toPicture(view, point)
        // At size 1 and 2 pixels for each map unit, a ring grows from 6 to nearly 26 pixels in
        // half-width while it fades.
        const grown = size * scale * (0.3 + age)
        context.strokeStyle = lava ? `rgb(255 210 120 / ${1 - age})` : `rgb(240 250 255 / ${0.8 * (1 - age)})`
        context.beginPath()
        context.ellipse(x, y, 10 * grown, 6 * grown, 0, 0, 2 * Math.PI)
        context.stroke()
      }
    },
    draw(context: CanvasRenderingContext2D, time: number): void {
      for (const line of lines.values()) drawLine(context, line, time)
    },
  }
}
