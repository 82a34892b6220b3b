/*
 * Keeps a list of particles and carries it forward in time, without drawing it. Named emitters add
 * particles bit by bit on each step, a burst adds a batch at once, and both stop at the same cap.
 * A step first emits, then moves the whole list and drops what has run out of life or reached its
 * target. Chance comes in as a function, so a seeded one repeats the same run.
 */
import { pickOne } from '#shared/random.ts'

export const MOST_PARTICLES = 520

type Range = readonly [from: number, to: number]

export interface Particle {
  x: number
  y: number
  /** In pixels a second. */
  vx: number
  vy: number
  /** In seconds, what is left of it and what it began with. */
  life: number
  max: number
  /** A dot's radius, or a streak's width. */
  size: number
  color: string
  /**
   * Added to `vy` each second: y grows downwards, so a negative value makes the particle rise.
   */
  gravity: number
  /** A short line along its way instead of a dot. */
  streak: boolean
  /**
   * Where in its swing the swaying starts, in radians, so that neighbours do not sway in step.
   */
  phase: number
  /** How fast it sways aside, in pixels a second. */
  sway?: number
  /** What it is drawn to, and how strongly. */
  tx?: number
  ty?: number
  /**
   * In pixels a second squared. It has an effect only together with both `tx` and `ty`.
   */
  accel?: number
}

export interface EmitterParams {
  kind: 'dust' | 'rift' | 'pull' | 'charge' | 'pollen'
  /** Particles a second. */
  rate: number
  /**
   * Without a place, a rift sits in the middle of the field, while pull and charge draw to 0, 0.
   * Dust and pollen ignore it.
   */
  x?: number
  y?: number
  h?: number
}

export interface BurstParams {
  n: number
  x: number
  y: number
  colors: readonly string[]
  /** In degrees. */
  angle?: Range
  speed?: Range
  life?: Range
  size?: Range
  gravity?: number
  streak?: boolean
}

export interface Field {
  width: number
  height: number
}

export interface AwakeningField {
  particles: readonly Particle[]
  /** Sets the emitter of that name, or removes it. */
  ambient: (name: string, params?: EmitterParams) => void
  burst: (params: BurstParams) => void
  clear: () => void
  /** Whether anything is to be drawn now or later. */
  isAlive: () => boolean
  step: (dt: number, field: Field) => void
}

export function createAwakeningField(random: () => number): AwakeningField {
  // `carry` is the part of a particle still owed from earlier steps. At a rate of 11 and steps of
  // 0.016 s it grows by 0.176, so a particle appears at the sixth step.
  const emitters = new Map<string, EmitterParams & { carry: number }>()
  const within = ([from, to]: Range) => from + random() * (to - from)
  const field: AwakeningField & { particles: Particle[] } = {
    particles: [],
    ambient(name, params) {
      // Setting a name again replaces its emitter and starts its carry at 0. The copy keeps
      // `carry` out of the caller's object.
      if (params) emitters.set(name, { ...params, carry: 0 })
      else emitters.delete(name)
    },
    burst({ n, x, y, colors, gravity = 0, streak = false, ...ranges }) {
      const { angle = [0, 360], speed = [80, 260], life = [0.5, 1.1], size = [1.5, 3.5] } = ranges
      for (let i = 0; i < n && field.particles.length < MOST_PARTICLES; i++) {
        // 0 degrees points right and 270 up, as y grows downwards; 180 to 360 is thus the upper
        // half.
        const way = (within(angle) * Math.PI) / 180
        const pace = within(speed)
        const max = within(life)
        field.particles.push({
          ...{ x, y, max, gravity, streak, life: max, phase: 0 },
          vx: Math.cos(way) * pace,
          vy: Math.sin(way) * pace,
          size: within(size),
          color: pickOne(random, colors),
        })
      }
    },
    clear() {
      // A new array, as in each step: whoever holds the old one no longer sees the field's current
      // particles.
      field.particles = []
      emitters.clear()
    },
    isAlive: () => field.particles.length > 0 || emitters.size > 0,
    step(dt, size) {
      for (const emitter of emitters.values()) {
        // The loop leaves more than 1 here only when the field is full. What is owed beyond one
        // particle is then dropped, or it would all burst out as soon as there is room.
        emitter.carry += emitter.rate * dt
        while (emitter.carry >= 1 && field.particles.length < MOST_PARTICLES) {
          field.particles.push(emit(emitter, size, random))
          emitter.carry--
        }
        // After a stall there is no flood.
        emitter.carry = Math.min(1, emitter.carry)
      }
      // `move` changes the particles in place, and those just emitted already move in this step.
      field.particles = field.particles.filter((particle) => move(particle, dt))
    },
  }
  return field
}

function emit({ kind, ...at }: EmitterParams, { width, height }: Field, random: () => number): Particle {
  const within = (from: number, to: number) => from + random() * (to - from)
  // `own` comes last, so a kind can override the defaults, as the streaks do. `max` is taken from
  // the life at birth, which `opacityOf` needs as its measure.
  const made = (own: Omit<Particle, 'max' | 'phase' | 'gravity' | 'streak'> & { streak?: boolean }) => ({
    gravity: 0,
    streak: false,
    phase: within(0, 6.28),
    max: own.life,
    ...own,
  })
  switch (kind) {
    case 'dust':
      return made({
        x: within(0, width),
        y: within(-20, 0.5 * height),
        vx: within(-6, 6),
        vy: within(14, 44),
        size: within(1, 2.6),
        life: within(5, 9),
        color: pickOne(random, ['#fde68a', '#fff7ed', '#fed7aa']),
        sway: within(6, 16),
      })
    case 'rift': {
      const { x = width / 2, y = height / 2, h = 300 } = at
      // Sparks fly off in all directions, with 40 px a second of upward drift on top.
      const [speed, angle] = [within(50, 190), within(0, 2 * Math.PI)]
      return made({
        x: x + within(-14, 14),
        y: y + within(-h / 2, h / 2),
        vx: Math.cos(angle) * speed,
        vy: Math.sin(angle) * speed - 40,
        size: within(1.2, 3.2),
        life: within(0.45, 1.1),
        color: pickOne(random, ['#ffffff', '#a5f3fc', '#c4b5fd', '#f0abfc']),
        streak: random() < 0.5,
      })
    }
    case 'pull':
      return made({
        x: random() < 0.5 ? within(0, width) : within(-10, width + 10),
        y: within(0, height),
        vx: 0,
        vy: 0,
        size: within(1.2, 2.8),
        life: within(0.9, 1.6),
        color: pickOne(random, ['#ffffff', '#e0f2fe', '#ddd6fe', '#fde68a']),
        streak: true,
        tx: at.x ?? 0,
        ty: at.y ?? 0,
        accel: within(900, 1800),
      })
    case 'charge': {
      const { x = 0, y = 0 } = at
      // Starts at rest on a ring around the target, so the pull leads it straight inwards.
      const [angle, radius] = [within(0, 2 * Math.PI), within(110, 230)]
      return made({
        x: x + Math.cos(angle) * radius,
        y: y + Math.sin(angle) * radius,
        vx: 0,
        vy: 0,
        size: within(1.5, 3.4),
        life: within(0.55, 0.95),
        color: pickOne(random, ['#fde047', '#fb923c', '#f472b6', '#ffffff']),
        streak: true,
        tx: x,
        ty: y,
        accel: within(500, 900),
      })
    }
    case 'pollen':
      return made({
        x: within(0, width),
        y: within(0.2 * height, height + 10),
        vx: within(2, 12),
        vy: within(-26, -8),
        size: within(1.4, 3.6),
        life: within(7, 12),
        color: pickOne(random, ['#fffbeb', '#fef08a', '#fde68a', '#ffffff']),
        sway: within(8, 26),
      })
  }
}

/** A particle vanishes this near to what draws it. */
const SWALLOWED_PX = 14

/** Whether it still lives. */
function move(particle: Particle, dt: number): boolean {
  // Life is taken off first: a particle whose time is up is dropped without moving again.
  particle.life -= dt
  if (particle.life <= 0) return false
  const { tx, ty, accel, sway, phase, life } = particle
  if (tx !== undefined && ty !== undefined && accel) {
    const [dx, dy] = [tx - particle.x, ty - particle.y]
    // Right on the target the distance is 0, and dividing by it would give NaN. The 1 stands in
    // for it and lies within the swallowing distance, so the particle vanishes.
    const distance = Math.hypot(dx, dy) || 1
    if (distance < SWALLOWED_PX) return false
    particle.vx += (dx / distance) * accel * dt
    particle.vy += (dy / distance) * accel * dt
  }
  particle.vy += particle.gravity * dt
  // The sway shifts the place but not the speed, so it does not build up. As `life` runs down the
  // sine turns, once in about 4.8 s.
  particle.x += particle.vx * dt + (sway ? Math.sin(phase + 1.3 * life) * sway * dt : 0)
  particle.y += particle.vy * dt
  return true
}

/**
 * Starts at 0.2, is full once 2/15 of the life has passed, and fades out over the last third.
 * Swaying particles stay at three quarters of that: with 0.9 of its life left, one has 0.8 × 0.75
 * = 0.6.
 */
export function opacityOf({ life, max, sway }: Particle): number {
  const rest = life / max
  return Math.max(0, Math.min(1, 3 * rest, 6 * (1 - rest) + 0.2) * (sway ? 0.75 : 1))
}
