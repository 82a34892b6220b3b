/*
 * Draws the wheel on a plain 2-D canvas from a WheelState. rotorImage2D paints the turning part
 * into a hidden picture, which the caller passes to drawWheel2D, so a frame turns one image and
 * doesn't paint 37 pockets again. Lengths are in wheel units until a transform or the factor d
 * makes them pixels. The state's angles run counterclockwise and the canvas's clockwise, hence the
 * minus signs before angles and sines.
 */
import { hiddenPicture } from '#core/graphics/pictures.ts'
import type { RouletteRound } from '#shared/casino/records.ts'
import {
  BALL_RADIUS,
  bowlHeight,
  DEFLECTORS,
  POCKET_ANGLE,
  pocketColor,
  WHEEL_ORDER,
} from '#shared/casino/roulette-wheel.ts'
import { isWinShown, type WheelState } from './replay.ts'

const TURN = 2 * Math.PI
/** The wheel is seen from the side: circles are this much lower than wide. */
const TILT = 0.6
const GOLD = '#e0ac4a'
const BULBS = 36

const ROTOR_PX = 1024
/**
 * Half the rotor picture's width in wheel units. It goes a little beyond the outer gold ring,
 * whose stroke ends at 0.704, so that the ring isn't cut.
 */
const ROTOR_R = 0.71
const OUTER = { red: '#d4111e', black: '#16161a', green: '#0b9447' }
const INNER = { red: '#8c0b14', black: '#0b0b0e', green: '#07602e' }

type Context = CanvasRenderingContext2D

function disc(context: Context, radius: number, color: string, x = 0, y = 0): void {
  context.fillStyle = color
  context.beginPath()
  context.arc(x, y, radius, 0, TURN)
  context.fill()
}

function circle(context: Context, radius: number, width: number, color = GOLD): void {
  context.strokeStyle = color
  context.lineWidth = width
  context.beginPath()
  context.arc(0, 0, radius, 0, TURN)
  context.stroke()
}

/**
 * Runs out along the outer arc and back along the inner one, so a fill covers just the band
 * between them. An inner radius of 0 gives a full wedge.
 */
function ringPath(context: Context, from: number, to: number, inner: number, outer: number): void {
  context.beginPath()
  context.arc(0, 0, outer, from, to)
  context.arc(0, 0, inner, to, from, true)
  context.closePath()
}

/** The turning part, from above. */
export function rotorImage2D(): HTMLCanvasElement {
  const context = hiddenPicture(ROTOR_PX, ROTOR_PX)
  context.translate(ROTOR_PX / 2, ROTOR_PX / 2)
  // One unit becomes 512 / 0.71, about 721 pixels, so a disc of radius ROTOR_R just touches the
  // picture's edges.
  context.scale(ROTOR_PX / 2 / ROTOR_R, ROTOR_PX / 2 / ROTOR_R)
  disc(context, ROTOR_R, '#5e2f14')
  for (let ray = 0; ray < 8; ray++) {
    context.fillStyle = 'rgb(255 210 150 / 0.09)'
    ringPath(context, (ray * TURN) / 8, ((ray + 0.5) * TURN) / 8, 0, 0.5)
    context.fill()
  }
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  WHEEL_ORDER.forEach((number, k) => {
    // Pocket k is centred k steps counterclockwise from the mark, and its edges lie half a step to
    // each side.
    const angle = -k * POCKET_ANGLE
    const [from, to] = [angle - POCKET_ANGLE / 2, angle + POCKET_ANGLE / 2]
    for (const [inner, outer, colors] of [
      [0.5, 0.565, INNER],
      [0.565, 0.7, OUTER],
    ] as const) {
      context.fillStyle = colors[pocketColor(number)]
      ringPath(context, from, to, inner, outer)
      context.fill()
    }
    context.save()
    context.rotate(angle)
    context.strokeStyle = GOLD
    context.lineWidth = 0.005
    context.save()
    // Turns to the pocket's edge for the divider; the inner save and restore bring the number back
    // to the pocket's middle.
    context.rotate(POCKET_ANGLE / 2)
    context.beginPath()
    context.moveTo(0.5, 0)
    context.lineTo(0.7, 0)
    context.stroke()
    context.restore()
    context.translate(0.64, 0)
    // A quarter turn points the tops of the digits to the rim.
    context.rotate(Math.PI / 2)
    // Letters of a fraction of a pixel aren't drawn.
    context.scale(0.001, 0.001)
    // Scaled by 0.001, 50px is 0.05 wheel units, or about 36 pixels of the picture.
    context.font = '800 50px Gabarito, sans-serif'
    context.fillStyle = '#fff3da'
    context.fillText(String(number), 0, 0)
    context.restore()
  })
  for (const radius of [0.5, 0.565, 0.7]) circle(context, radius, 0.008)
  context.strokeStyle = GOLD
  context.lineWidth = 0.03
  context.lineCap = 'round'
  context.beginPath()
  // Each pair is one end of a bar through the centre, so two pairs make the cross.
  for (const [x, y] of [
    [0.2, 0],
    [0, 0.2],
  ]) {
    context.moveTo(-x, -y)
    context.lineTo(x, y)
  }
  context.stroke()
  for (const [x, y] of [
    [0.2, 0],
    [-0.2, 0],
    [0, 0.2],
    [0, -0.2],
  ])
    disc(context, 0.026, '#f4cf7a', x, y)
  disc(context, 0.05, '#f4cf7a')
  return context.canvas
}

/**
 * While the ball runs, two bulbs of every six are lit and the pairs step towards lower indices:
 * first 0 and 1, then 5 and 0. BULBS must stay a multiple of six, or the pattern breaks where the
 * ring closes. At the result all blink, 0.2 s on and 0.2 s off, with the odd ones pink.
 */
function bulbColor(phase: RouletteRound['phase'], i: number, seconds: number): string {
  const off = '#3a2410'
  if (phase === 'running') return (i + Math.floor(14 * seconds)) % 6 < 2 ? '#ffd34d' : off
  if (phase === 'result') return Math.floor(5 * seconds) % 2 ? off : i % 2 ? '#ff3b6b' : '#ffd34d'
  return Math.sin(2.2 * seconds + 0.9 * i) > 0.1 ? '#ffd34d' : off
}

/** `highlight`: the colour of the winning pocket's frame. */
export function drawWheel2D(
  context: Context,
  width: number,
  height: number,
  rotor: HTMLCanvasElement,
  state: WheelState,
  phase: RouletteRound['phase'],
  seconds: number,
  highlight = '#ffe066',
): void {
  const { thw, labels, ball, restPocket } = state
  // The tighter side sets the scale so that the wheel fits both ways: 530 by 356 gives 200 pixels
  // per unit from either.
  const d = Math.min(width / 2.65, height / 1.78)
  const x = width / 2
  const y = height / 2 + 0.07 * d
  // The previous call leaves its own translation on the context, which would shift the cleared
  // area.
  context.setTransform(1, 0, 0, 1, 0, 0)
  context.clearRect(0, 0, width, height)
  context.setTransform(d, 0, 0, d * TILT, x, y)
  disc(context, 1.25, 'rgb(0 0 0 / 0.35)', 0.04, 0.12)
  disc(context, 1.2, '#4a2410')
  disc(context, 1, '#7a3f1c')
  circle(context, 1, 0.018)
  circle(context, 1.14, 0.02)
  circle(context, 1.194, 0.012)
  for (const stud of DEFLECTORS) {
    context.save()
    context.translate(stud.x, -stud.y)
    context.rotate(-Math.atan2(stud.y, stud.x))
    context.fillStyle = GOLD
    context.beginPath()
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [px, py] of [
      [0.05, 0],
      [0, 0.024],
      [-0.05, 0],
      [0, -0.024],
    ])
      context.lineTo(px, py)
    context.fill()
    context.restore()
  }
  context.save()
  // Number k ends up at thw + (k - labels) pockets, which brings the drawn number under the ball.
  context.rotate(-(thw - labels * POCKET_ANGLE))
  context.drawImage(rotor, -ROTOR_R, -ROTOR_R, 2 * ROTOR_R, 2 * ROTOR_R)
  context.restore()
  if (isWinShown(state, phase)) {
    // Leaves labels out, because restPocket counts from the wheel's own mark and the frame isn't
    // part of the turned picture. isWinShown has already ruled out a null restPocket.
    const angle = -(thw + restPocket! * POCKET_ANGLE)
    context.save()
    context.globalAlpha = Math.max(0, 0.55 + 0.45 * Math.sin(9 * seconds))
    context.strokeStyle = context.shadowColor = highlight
    context.shadowBlur = 14
    context.lineWidth = 0.018
    ringPath(context, angle - POCKET_ANGLE / 2, angle + POCKET_ANGLE / 2, 0.5, 0.69)
    context.stroke()
    context.restore()
  }
  if (ball) {
    // The shadow fades as the ball rises: 0.45 on the surface, 0.25 at a height of 0.1, and no
    // less than 0.15.
    const shade = `rgb(0 0 0 / ${0.45 - Math.min(0.3, 2 * ball.h)})`
    const [bx, by] = [ball.r * Math.cos(ball.th), -ball.r * Math.sin(ball.th)]
    disc(context, 1.9 * BALL_RADIUS, shade, bx + 0.012, by + 0.025)
  }
  // Drops the squeeze so that bulbs and ball stay round; their y values take TILT by hand.
  context.setTransform(1, 0, 0, 1, x, y)
  for (let i = 0; i < BULBS; i++) {
    const angle = (i * TURN) / BULBS
    const [bx, by] = [1.17 * d * Math.cos(angle), 1.17 * d * TILT * Math.sin(angle)]
    disc(context, Math.max(2, 0.02 * d), bulbColor(phase, i, seconds), bx, by)
  }
  if (ball) drawBall(context, ball, d)
}

/**
 * Shows height as a shift up the screen, made of the bowl's slope, the ball's height above it and
 * part of its radius.
 */
function drawBall(context: Context, { th, r, h }: NonNullable<WheelState['ball']>, d: number): void {
  const x = r * Math.cos(th) * d
  const y = -r * Math.sin(th) * d * TILT - (0.3 * bowlHeight(r) + 1.4 * h + 0.6 * BALL_RADIUS) * d
  const radius = 1.75 * BALL_RADIUS * d
  const shade = context.createRadialGradient(x - radius / 3, y - radius / 3, radius / 10, x, y, radius)
  shade.addColorStop(0, '#fff')
  shade.addColorStop(1, '#b9b6b0')
  context.fillStyle = shade
  context.beginPath()
  context.arc(x, y, radius, 0, TURN)
  context.fill()
}
