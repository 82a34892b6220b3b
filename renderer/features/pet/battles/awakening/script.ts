/*
 * Lays out the cinematic as data: moments, each with the scene fields it changes and the particles
 * or sounds it sets off. The moments are fixed until the fall, where the pet loses a form every
 * 620 ms; later ones are counted from its end and so shift with the stage. An emitter runs on
 * between steps until a later one replaces it, removes it or clears the field. `SKIP_STEPS`
 * reaches the meadow by a shorter way and shares `toMeadow` with the full script.
 */
import type { AwakeningLayout } from './layout.ts'
import type { ParticlesHandle } from './awakening-particles.tsx'
import type { AwakeningSound } from './sound.ts'

export interface AwakeningScene {
  /** The black cover is lifted, and the picture has its bars. */
  fade: boolean
  light: 'warm' | 'dim' | 'danger'
  tremor: 'none' | 'soft' | 'strong' | 'slam' | 'extreme'
  rift: 'none' | 'crack' | 'open' | 'wide' | 'closing'
  dragon: 'hidden' | 'fly' | 'idle' | 'charge' | 'stare' | 'pulled' | 'gone'
  orb: boolean
  beam: boolean
  /**
   * A number is the stage whose figure is shown.
   */
  form: number | 'egg'
  blink: boolean
  hit: boolean
  pillar: boolean
  egg: 'still' | 'pulled' | 'gone'
  push: 'none' | 'slow'
  dive: boolean
  flash: 'off' | 'in' | 'hold' | 'out'
  mood: 'happy' | 'annoyed' | 'sad' | 'idle'
  /** `at` is new for each. */
  caption: { who: 'pet' | 'you'; text: string; at: number } | null
  /** The second half; `off` while the room is shown. */
  meadow: 'off' | 'pre' | 'descend' | 'done'
  /** How many lines of the title are shown. */
  title: 0 | 1 | 2
  interactive: boolean
}

/**
 * The picture before the first step. The form is a placeholder: the step at 0 ms puts in the pet's
 * own.
 */
export const INITIAL_SCENE: AwakeningScene = {
  fade: false,
  light: 'warm',
  tremor: 'none',
  rift: 'none',
  dragon: 'hidden',
  orb: false,
  beam: false,
  form: 3,
  blink: false,
  hit: false,
  pillar: false,
  egg: 'still',
  push: 'none',
  dive: false,
  flash: 'off',
  mood: 'happy',
  caption: null,
  meadow: 'off',
  title: 0,
  interactive: false,
}

/** What a step does besides changing the scene. The layout is the one of its moment. */
interface Crew {
  layout: AwakeningLayout
  particles: ParticlesHandle
  sound: AwakeningSound
}

export interface AwakeningStep {
  /** In milliseconds. */
  at: number
  /**
   * Only what changes. The script counts on the fields left out keeping their values: the beam's
   * step, say, does not mention the rift, which stays wide.
   */
  scene?: Partial<AwakeningScene>
  run?: (crew: Crew) => void
}

/**
 * Pets of a higher stage are shown in this form and fall from it.
 */
export const LAST_FORM = 3
const FORM_MS = 620

/**
 * The second step clears whatever caption is up, so two captions must not overlap. It also means
 * that the script is not sorted: the end of the one at 11,900, due at 14,600, stands before the
 * step at 12,000. Go by `at`, not by the place in the list.
 */
const caption = (at: number, who: 'pet' | 'you', text: string, ms: number): AwakeningStep[] => [
  { at, scene: { caption: { who, text, at } } },
  { at: at + ms, scene: { caption: null } },
]

/**
 * Skipping can come at any moment, so this removes caption, dragon and pet whatever the scene was.
 * In the script, `flash` has a step of its own at the same time, because a `scene` written beside
 * this spread would replace the one given here.
 */
const toMeadow = (meadow: 'pre' | 'done'): Pick<AwakeningStep, 'scene' | 'run'> => ({
  scene: { meadow, caption: null, dragon: 'gone', egg: 'gone' },
  run({ particles, sound }) {
    // `clear` drops the emitters too, so it has to come before the pollen is set. The earlier
    // `hush` has run out by now: 450 ms from closing + 2950 end 100 ms before this step, and when
    // skipping 250 ms end 50 ms before.
    particles.clear()
    particles.ambient('pollen', { kind: 'pollen', rate: 11 })
    sound.meadow()
  },
})

/**
 * Always the same name, so each call replaces the last: the rate goes from 38 to 90 and then down
 * to 24. `share` keeps the sparks to the middle part of the rift while it is only a crack.
 */
const riftSparks = ({ layout: { rift }, particles }: Crew, rate: number, share = 1): void =>
  particles.ambient('rift', { kind: 'rift', rate, x: rift.x, y: rift.y, h: share * rift.height })

/** One form after the other, down to the egg. */
function fall(stage: number): AwakeningStep[] {
  // One step for each form below the first, and one for the egg. At stage 2 the forms are 1, 0 and
  // the egg, at 12,520, 13,140 and 13,760 ms; at stage 0 there is only the egg.
  return Array.from({ length: stage + 1 }, (_, lost) => {
    const form = lost === stage ? 'egg' : stage - 1 - lost
    return {
      at: 11_900 + FORM_MS * (lost + 1),
      scene: { form },
      run({ layout, particles, sound }) {
        particles.burst({
          ...layout.target,
          n: form === 'egg' ? 44 : 26,
          colors: ['#ffffff', '#fde68a', '#c4b5fd'],
          speed: [60, 220],
          size: [1.2, 3],
          gravity: -30,
        })
        sound.tick(lost)
      },
    }
  })
}

/** All that happens until an egg can be picked, for a pet of this name and stage. */
export function awakeningScript(name: string, petStage: number): AwakeningStep[] {
  const stage = Math.min(LAST_FORM, petStage)
  // The moment of the last step of `fall`, by the same sum; change both together. At stage 3 the
  // fall ends at 14,380, the rift closes from 16,380 and the descent to the meadow begins at
  // 22,380.
  const fallen = 11_900 + FORM_MS * (stage + 1)
  const closing = fallen + 2000
  const meadow = closing + 6000
  return [
    { at: 0, scene: { fade: true, form: stage }, run: ({ sound }) => sound.start() },
    {
      at: 1300,
      scene: { tremor: 'soft', light: 'dim' },
      run({ particles, sound }) {
        // No later step removes the dust by name; it falls until `toMeadow` clears the field.
        particles.ambient('dust', { kind: 'dust', rate: 20 })
        sound.rumble(3.2, 0.35)
      },
    },
    {
      at: 2700,
      scene: { rift: 'crack', mood: 'annoyed' },
      run(crew) {
        riftSparks(crew, 38, 0.8)
        crew.sound.crackle(1.4)
      },
    },
    { at: 3800, scene: { rift: 'open', tremor: 'strong' } },
    ...caption(3800, 'pet', 'O que é isso?', 2100),
    {
      at: 6100,
      scene: { rift: 'wide', dragon: 'fly', mood: 'sad' },
      run(crew) {
        riftSparks(crew, 90)
        crew.sound.rumble(2.4, 0.5)
      },
    },
    { at: 7500, run: ({ sound }) => sound.roar() },
    {
      at: 7950,
      scene: { dragon: 'idle', tremor: 'slam' },
      run(crew) {
        const { dragon } = crew.layout
        // Thrown into the upper half from under the dragon's feet, then brought back down by the
        // gravity.
        crew.particles.burst({
          n: 46,
          x: dragon.x,
          y: dragon.feet,
          colors: ['#fde68a', '#fed7aa', '#ffffff'],
          angle: [180, 360],
          speed: [60, 260],
          gravity: 140,
          size: [1.5, 4],
        })
        riftSparks(crew, 24)
      },
    },
    { at: 8700, scene: { tremor: 'none', push: 'slow' } },
    {
      at: 9800,
      scene: { dragon: 'charge', orb: true, light: 'danger' },
      run({ layout, particles, sound }) {
        particles.ambient('charge', { kind: 'charge', rate: 130, ...layout.orb })
        // As long as the charging lasts, from 9800 to 11,500.
        sound.charge(1.7)
      },
    },
    {
      at: 11_500,
      scene: { orb: false, beam: true, tremor: 'strong' },
      run({ particles, sound }) {
        // Only ends the supply; sparks already on their way fly on.
        particles.ambient('charge')
        sound.beam()
      },
    },
    {
      at: 11_720,
      scene: { hit: true, pillar: true, blink: true, mood: 'sad', tremor: 'none' },
      run: ({ layout, particles }) =>
        particles.burst({
          ...layout.target,
          n: 70,
          colors: ['#ffffff', '#fde047', '#fb923c', '#f472b6'],
          speed: [140, 460],
          size: [1.5, 4],
          streak: true,
        }),
    },
    ...caption(11_900, 'you', `Ei! O que você fez com o ${name}?!`, 2700),
    { at: 12_000, scene: { beam: false, hit: false, light: 'dim' } },
    ...fall(stage),
    { at: fallen + 250, scene: { blink: false, pillar: false, mood: 'idle' } },
    { at: fallen + 500, scene: { dragon: 'stare', push: 'slow' } },
    {
      at: closing,
      scene: { rift: 'closing', tremor: 'strong', dragon: 'pulled', push: 'none' },
      run({ layout: { rift }, particles, sound }) {
        // The rift stops throwing out sparks, and from now on particles fly into its middle
        // instead.
        particles.ambient('rift')
        particles.ambient('pull', { kind: 'pull', rate: 170, x: rift.x, y: rift.y })
        sound.suck(2.2)
      },
    },
    { at: closing + 250, scene: { egg: 'pulled' } },
    ...caption(closing + 1000, 'you', `${name}!`, 1500),
    {
      at: closing + 1700,
      scene: { tremor: 'extreme', dive: true },
      run({ particles, sound }) {
        particles.ambient('pull')
        sound.whoosh()
      },
    },
    { at: closing + 2950, scene: { flash: 'in' }, run: ({ sound }) => sound.hush(450) },
    { at: closing + 3500, ...toMeadow('pre') },
    { at: closing + 3500, scene: { flash: 'hold' } },
    { at: meadow, scene: { flash: 'out', meadow: 'descend' } },
    { at: meadow + 5300, scene: { meadow: 'done' } },
    { at: meadow + 6400, scene: { title: 1 }, run: ({ sound }) => sound.chime() },
    { at: meadow + 7900, scene: { title: 2, interactive: true } },
  ]
}

/** In place of what is left of the script. */
export const SKIP_STEPS: readonly AwakeningStep[] = [
  { at: 0, scene: { flash: 'in', tremor: 'none', dive: false }, run: ({ sound }) => sound.hush() },
  { at: 300, ...toMeadow('done') },
  { at: 300, scene: { flash: 'out', title: 2 } },
  { at: 1100, scene: { interactive: true } },
]
