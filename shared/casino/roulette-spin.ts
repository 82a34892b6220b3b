import { clamp } from '#shared/numbers.ts'
import { mulberry32 } from '#shared/random.ts'
import { BALL_SLOPE_R, DEFLECTORS, POCKET_ANGLE, POCKET_COUNT, POCKET_R } from './roulette-wheel.ts'

// Every viewer runs the same seed and must see the same spin, so the order of the operations is part of the rule.
// Which number the ball's pocket shows is decided elsewhere: the wheel's numbers are turned to fit the draw.

/** Where every run starts, and the outer limit of the ball. */
const RIM_R = 0.974
const INNER_STOP_R = 0.52
/** Inside this radius the ball is among the pockets. */
const POCKETS_R = 0.624
const DEFLECTOR_RADIUS = 0.06
const SLOPE_GRAVITY = 9
const HOP_GRAVITY = 14
/** How far from a pocket's centre, in pockets, its walls stand. */
const FRET_ZONE = 0.18

const SPIN_STEP_S = 1 / 240
const STEPS_PER_FRAME = 4
const MAX_RUN_S = 60
const FRAMES_MAX = 3841
const FRAMES_AFTER_REST = 240

export interface SpinState {
  moving: boolean
  /** Angle, radius, angular and radial speed of the ball. */
  th: number
  r: number
  w: number
  vr: number
  /** Height above the surface and vertical speed of a hopping ball. */
  h: number
  vh: number
  /** Angle and speed of the wheel. */
  thw: number
  ww: number
  /** The resting ball's angle on the wheel, and its pocket. */
  psi: number
  pocket: number
  /** Seconds of the run, and of lying almost still. */
  t: number
  calm: number
}

/** Lays the ball into the nearest pocket. */
export function settleBall(state: SpinState): void {
  const k = Math.round((state.th - state.thw) / POCKET_ANGLE)
  state.moving = false
  state.psi = k * POCKET_ANGLE
  state.r = POCKET_R
  state.h = 0
  state.vh = 0
  state.pocket = ((k % POCKET_COUNT) + POCKET_COUNT) % POCKET_COUNT
}

export function stepRouletteBall(state: SpinState, dt: number): void {
  state.ww -= 0.04 * (state.ww - 0.35) * dt
  state.thw += state.ww * dt
  if (!state.moving) {
    state.th = state.thw + state.psi
    return
  }
  state.t += dt
  roll(state, dt)
  if (state.r > POCKETS_R && state.r < 0.96) for (const deflector of DEFLECTORS) deflect(state, deflector)
  hop(state, dt)
  if (state.r < POCKETS_R) seekPocket(state, dt)
}

function roll(state: SpinState, dt: number): void {
  const { r, ww } = state
  const amongPockets = r < POCKETS_R
  const u = clamp((r - BALL_SLOPE_R) / 0.38, 0, 1)
  // A ball that will not come down gets more friction.
  const drag = state.t > 40 ? 5 : 1

  let pull = state.w * state.w * r
  if (amongPockets) pull -= 45 * (r - POCKET_R) + 9 * state.vr
  else {
    pull -= SLOPE_GRAVITY * (0.25 + 0.75 * u)
    if (r < 0.971) pull -= 0.8 * state.vr
  }
  state.vr += pull * dt
  state.r += state.vr * dt
  if (state.r > RIM_R) {
    state.r = RIM_R
    if (state.vr > 0) state.vr *= -0.15
  } else if (state.r < INNER_STOP_R) {
    state.r = INNER_STOP_R
    if (state.vr < 0) state.vr *= -0.3
  }

  const { w } = state
  let spin = (-2 * state.vr * w) / state.r
  if (amongPockets) {
    const grip = state.h > 0 ? 0.12 : Math.abs(w - ww) > 1.2 ? 0.8 : 2.5
    spin -= grip * drag * (w - ww)
  } else {
    spin -= (0.085 + 0.011 * Math.abs(w) + (state.r < 0.971 ? 0.35 : 0)) * drag * w
  }
  state.w += spin * dt
  state.th += state.w * dt
}

function deflect(state: SpinState, deflector: { x: number; y: number; r: number }): void {
  // Too far out or in to touch; saves the trigonometry for most of the steps.
  if (Math.abs(state.r - deflector.r) >= DEFLECTOR_RADIUS) return
  let cos = Math.cos(state.th)
  let sin = Math.sin(state.th)
  const x = state.r * cos
  const y = state.r * sin
  const distance = Math.hypot(x - deflector.x, y - deflector.y)
  if (distance >= DEFLECTOR_RADIUS || distance === 0) return
  const nx = (x - deflector.x) / distance
  const ny = (y - deflector.y) / distance
  let vx = state.vr * cos - state.r * state.w * sin
  let vy = state.vr * sin + state.r * state.w * cos
  const impact = vx * nx + vy * ny
  if (impact >= 0) return

  vx -= 1.5 * impact * nx
  vy -= 1.5 * impact * ny
  const newX = deflector.x + DEFLECTOR_RADIUS * nx
  const newY = deflector.y + DEFLECTOR_RADIUS * ny
  state.r = Math.hypot(newX, newY)
  // The angle goes on counting: a jump by a full turn would be drawn as a lap within one frame.
  state.th += Math.atan2(x * newY - y * newX, x * newX + y * newY)
  cos = newX / state.r
  sin = newY / state.r
  state.vr = vx * cos + vy * sin
  state.w = (vy * cos - vx * sin) / state.r
  state.vh += Math.min(0.3, 0.25 * Math.abs(impact))
  if (state.h <= 0) state.h = 0.0005
}

function hop(state: SpinState, dt: number): void {
  if (state.h <= 0 && state.vh <= 0) return
  state.vh -= HOP_GRAVITY * dt
  state.h += state.vh * dt
  if (state.h > 0) return
  state.h = 0
  state.vh = state.vh < -0.15 ? -0.55 * state.vh : 0
}

function seekPocket(state: SpinState, dt: number): void {
  if (state.h >= 0.004 || state.vh > 0) return
  const place = (state.th - state.thw) / POCKET_ANGLE
  const pocket = Math.round(place)
  const offset = place - pocket
  const drift = state.w - state.ww

  if (Math.abs(offset) > FRET_ZONE && drift * offset > 0) {
    const speed = Math.abs(drift) * state.r
    if (speed > 0.55) {
      state.vh = Math.min(1.1, 0.75 * speed)
      state.h = 0.0005
      state.w = state.ww + 0.82 * drift
    } else {
      state.w = state.ww - 0.6 * drift
      state.th = state.thw + (pocket + Math.sign(offset) * FRET_ZONE) * POCKET_ANGLE
    }
  }
  state.w -= 90 * offset * POCKET_ANGLE * dt

  const still = state.h === 0 && Math.abs(state.w - state.ww) < 0.05 && Math.abs(state.vr) < 0.05
  state.calm = still && Math.abs(offset) < 0.25 ? state.calm + dt : 0
  if (state.calm > 0.3) settleBall(state)
}

export interface RouletteSpin {
  /** Four numbers a frame, 60 frames a second: ball angle, ball radius, ball height, wheel angle. */
  frames: Float32Array
  count: number
  /** The first frame with the ball at rest; -1 when it never rested. */
  settleFrame: number
  pocket: number
}

export function simulateRouletteSpin(seed: number): RouletteSpin {
  const draw = mulberry32(seed)
  const thw = draw() * 2 * Math.PI
  const ww = 0.5 + 0.6 * draw()
  const th = draw() * 2 * Math.PI
  const w = -(9 + 5 * draw())
  const state: SpinState = {
    ...{ moving: true, th, r: RIM_R, w, vr: 0, h: 0, vh: 0 },
    ...{ thw, ww, psi: 0, pocket: 0, t: 0, calm: 0 },
  }

  const frames = new Float32Array(FRAMES_MAX * 4)
  let count = 0
  const record = () => frames.set([state.th, state.r, state.h, state.thw], 4 * count++)
  record()
  let settleFrame = -1
  while (count < FRAMES_MAX && (settleFrame < 0 || count <= settleFrame + FRAMES_AFTER_REST)) {
    for (let i = 0; i < STEPS_PER_FRAME; i++) stepRouletteBall(state, SPIN_STEP_S)
    if (state.moving && state.t >= MAX_RUN_S) settleBall(state)
    record()
    if (!state.moving && settleFrame < 0) settleFrame = count - 1
  }
  return { frames: frames.slice(0, 4 * count), count, settleFrame, pocket: state.pocket }
}
