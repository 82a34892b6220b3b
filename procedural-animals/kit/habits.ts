import { easeField } from '../core/motion/ease-pose.ts'
import { CriticalSpring, plateau } from '../core/motion/easing.ts'
import type { QuadLayer, QuadOneShotDefinition } from '../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle, tmpVec } from '../core/motion/scratch.ts'
import { smoothstep, TAU } from '../core/scalar.ts'
import { boneAxis, turnBone } from './behaviour.ts'

// Habits that several four-legged species share, each with its own numbers. Seconds, radians, and metres at size 1.

/** 1 for an animal that stands, 0 for one that walks. */
export const stillness = ({ speed, cfg }: QuadrupedEngine): number => 1 - smoothstep(0.1, 0.6, speed / cfg.sq)

/** A mood for chewing the cud, which comes and goes. */
interface CudMood {
  chews: boolean
  moodT: number
}

export function passCudMood(mood: CudMood, { rand }: QuadrupedEngine, dt: number): void {
  mood.moodT -= dt
  if (mood.moodT > 0) return
  mood.chews = !mood.chews
  mood.moodT = mood.chews ? 18 + 22 * rand() : 8 + 14 * rand()
}

/** How much it stands or lies about, 0 to 1, with nothing to do but chew. Some one-shots don't disturb it. */
export function calmness(
  { oneshots, postures, idle }: QuadLayer,
  still: number,
  harmless: readonly string[],
): number {
  for (const { name, stopping } of oneshots) if (!stopping && !harmless.includes(name)) return 0
  let calm = still * idle.w
  for (const { name } of postures) {
    if (name === 'sleep' || name === 'death') return 0
    if (name === 'lie') calm = 1
  }
  return calm
}

/** Lays back the ears of an animal that lies dead or on its side, and says how far it does. */
export function lieOnEars(pose: QuadPose, dead: number, earFlat: number): number {
  const flat = Math.max(smoothstep(0.3, 1, Math.abs(pose.roll)), dead * smoothstep(0.3, 1, dead))
  if (flat > 0) {
    easeField(pose, 'earFlat', earFlat, flat)
    easeField(pose, 'earTwitch', 0, flat)
  }
  return flat
}

interface WalkingNod {
  /** Speeds at which it begins, … */
  starts: readonly [from: number, to: number]
  /** … and at which it ends. */
  ends: readonly [from: number, to: number]
  drop: number
  pitch: number
  /** In cycles after the left front foot lands. */
  late?: number
}

/** The head sinks as each front foot takes the weight. */
export function nodWalking(
  { speed, cfg, phase, gait }: QuadrupedEngine,
  pose: QuadPose,
  { starts, ends, drop, pitch, late = 0.1 }: WalkingNod,
): void {
  const walks = plateau(speed / cfg.sq, starts[0], starts[1], ends[0], ends[1]) * pose.gaitW
  if (walks <= 0.001) return
  const nod = 0.5 + 0.5 * Math.cos(2 * TAU * (phase - gait.off[0] - late))
  pose.headRaise -= (drop / cfg.unit) * walks * nod
  pose.headPitch += pitch * walks * (nod - 0.5)
}

interface HeadShake {
  /** Shakes per second. */
  rate: number
  roll: number
  yaw: number
  pitch: number
  duration?: number
  /** When it calms down. */
  calms?: readonly [from: number, to: number]
}

/** A short one-shot, as against flies. */
export const headShake = ({
  rate,
  roll,
  yaw,
  pitch,
  duration = 1,
  calms = [0.55, 0.95],
}: HeadShake): QuadOneShotDefinition => ({
  fade: 0.12,
  start(record) {
    record.dur = duration
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t }) {
    const shakes = plateau(t, 0, 0.12, ...calms) * weight
    const swing = Math.sin(TAU * rate * t)
    easeField(pose, 'headOmega', 5, shakes)
    easeField(pose, 'headRoll', roll * swing, shakes)
    easeField(pose, 'headYaw', yaw * swing, shakes)
    easeField(pose, 'headPitch', pitch, shakes)
    easeField(pose, 'earTwitch', 2.5, shakes)
    easeField(pose, 'eyelid', 0.5, shakes)
    easeField(pose, 'lookW', 0, shakes)
  },
})

/** Raises a front foot from where it stands, by metres at size 1, while the body leans off it. */
export function liftForefoot(
  pose: QuadPose,
  engine: QuadrupedEngine,
  leg: number,
  { up, ahead = 0, lean = 0.012 }: { up: number; ahead?: number; lean?: number },
  weight: number,
): void {
  const { legs, heading, cfg } = engine
  const { plant, def } = legs[leg]
  const place = engine.forward(heading, tmpVec()).multiplyScalar(ahead * cfg.s)
  place.add(plant)
  place.y += up * cfg.s
  reachFoot(pose.legs[leg], place, weight)
  easeField(pose, 'side', (-lean * def.s) / cfg.unit, weight)
}

export interface EarFlick {
  size: number
  /** Seconds since it began, and to the next. */
  age: number
  next: number
}

/** The left ear's and the right ear's. */
export const newEarFlicks = (random: () => number): readonly [EarFlick, EarFlick] => [
  { size: 0, age: 9, next: 2 + 4 * random() },
  { size: 0, age: 9, next: 3 + 5 * random() },
]

/** Ears flick at random, more often while the animal stands. */
export function waitForEarFlicks(
  { rand }: QuadrupedEngine,
  { eyelid }: QuadPose,
  flicks: readonly EarFlick[],
  still: number,
  mobility: number,
  dt: number,
): void {
  for (const flick of flicks) {
    flick.age += dt
    flick.next -= dt * (0.5 + 0.5 * still)
    if (flick.next > 0) continue
    flick.next = 2.5 + 7 * rand()
    flick.age = 0
    flick.size = (0.7 + 0.5 * rand()) * (1 - 0.8 * eyelid) * mobility
  }
}

interface EarFlickForm {
  duration: number
  /** How fast it dies away, per second. */
  decay: number
  /** Turns about the ear's third axis and about its length. */
  swing: number
  twist: number
}

/** Moves the posed ears. */
export function flickEars(
  { bone }: QuadrupedEngine,
  flicks: readonly EarFlick[],
  { duration, decay, swing, twist }: EarFlickForm,
): void {
  for (let at = 0; at < 2; at++) {
    const { age, size } = flicks[at]
    const ear = at ? bone.earR : bone.earL
    if (age > 0.5 || !ear) continue
    const side = at ? -1 : 1
    const turn = side * size * Math.sin(TAU * Math.min(1, age / duration)) * Math.exp(-decay * age)
    const third = boneAxis(ear, 2)
    turnBone(ear, tmpQuatAxisAngle(boneAxis(ear, 1), twist * turn))
    turnBone(ear, tmpQuatAxisAngle(third, swing * turn))
  }
}

interface Listening {
  /** Seconds to the next choice: at least, and up to so many more. */
  wait: readonly [least: number, more: number]
  /** How often it points straight ahead. */
  rests: number
  /** Radians over which it turns otherwise: 0.3 of them inward, the rest outward. */
  range: number
}

/** An ear that turns to where the animal listens. The species chooses the angles. */
export class EarSwivel {
  /** Radians, and seconds to the next choice. */
  target = 0
  next: number
  private readonly spring = new CriticalSpring()

  constructor(next: number) {
    this.next = next
  }

  /** Chooses anew when it is time. `side`: 1 left, −1 right. */
  listen(random: () => number, side: number, { wait, rests, range }: Listening, dt: number): void {
    this.next -= dt
    if (this.next > 0) return
    this.next = wait[0] + wait[1] * random()
    this.target = random() < rests ? 0 : (random() - 0.3) * range * side
  }

  /** The ear's angle after `dt`; `omega` is the spring's pace per second. */
  step(goal: number, omega: number, dt: number): number {
    return this.spring.step(goal, omega, dt)
  }
}

/** False while a posture holds it, from which it then rises. */
export function isUpToRun({ actionsLayer }: QuadrupedEngine): boolean {
  if (!actionsLayer.holdsStill()) return true
  actionsLayer.requestStand()
  return false
}

/** An animal that runs away in zigzags. */
export interface Flight {
  t: number
  duration: number
  /** Where it flees to, as a heading. */
  heading: number
  side: number
  /** Seconds to the next change of side. */
  nextTurn: number
  /** Metres per second at size 1. */
  speed: number
}

interface FlightForm {
  /** Seconds until it runs at full speed. */
  start: number
  /** Radians to each side, from and to these seconds. */
  swerve: number
  swerves: readonly [from: number, to: number]
  /** Seconds between two turns, drawn from a range. */
  turns: readonly [shortest: number, longest: number]
}

/** Steers it for a frame; false once it is over. */
export function steerFlight(
  engine: QuadrupedEngine,
  flight: Flight,
  { start, swerve, swerves, turns }: FlightForm,
  dt: number,
): boolean {
  flight.t += dt
  if (flight.t >= flight.duration || engine.actionsLayer.dead()) return false
  if (!isUpToRun(engine)) return true
  flight.nextTurn -= dt
  if (flight.nextTurn <= 0) {
    flight.side = -flight.side
    flight.nextTurn = turns[0] + (turns[1] - turns[0]) * engine.rand()
  }
  const speed = flight.speed * engine.cfg.sq * smoothstep(0, start, flight.t)
  engine.wantSpeed = Math.max(engine.wantSpeed, speed)
  engine.wantHeading = flight.heading + flight.side * swerve * smoothstep(swerves[0], swerves[1], flight.t)
  return true
}

/** A run at an enemy, which an attack begins and must end. */
export interface Charge {
  phase: 'threat' | 'run' | 'brake'
  heading: number
  speed: number
  /** Seconds that it has run. */
  runs: number
}

/** Takes it from one phase to the next, by the seconds since the attack began. */
export function passCharge(
  charge: Charge,
  t: number,
  { threat, brakes }: { threat: number; brakes: number },
  dt: number,
): void {
  charge.phase = t < threat ? 'threat' : t < brakes ? 'run' : 'brake'
  if (charge.phase === 'run') charge.runs += dt
}

/** `start`: seconds until it runs at full speed. */
export function steerCharge(
  engine: QuadrupedEngine,
  { phase, heading, speed, runs }: Charge,
  start: number,
): void {
  if (phase === 'run') {
    engine.wantSpeed = Math.max(engine.wantSpeed, speed * smoothstep(0, start, runs))
    engine.wantHeading = heading
  } else if (phase === 'brake') engine.wantSpeed = Math.min(engine.wantSpeed, 0)
}
