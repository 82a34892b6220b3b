import type { Vector3 } from 'three'
import type { ActionLayer } from './action-layer.ts'
import type { Emit } from './engine.ts'

/** Done: finished, or the posture is reached. Interrupted: by another action. Stopped: by `stop` or `dispose`. */
export type ActionResult = 'done' | 'refused' | 'interrupted' | 'stopped'

/** Each action reads some of them. */
export interface ActionOptions {
  /** Factor on an action's pace; 1 when absent. */
  speed?: number
  /** The side on which it lies or to which it turns: 1 left, −1 right. */
  side?: number | null
  /** Where a blow pushes. */
  direction?: Vector3 | null
  strength?: number
  target?: Vector3 | null
  kick?: string
  style?: string
  loop?: boolean
  /** Seconds. */
  duration?: number
  /** Whether a bull paws the ground before it charges, true; and a fox lifts a paw as it listens, false. */
  paw?: boolean
  /** Seconds that a fox of size 1 listens before it pounces; 1.4. */
  listen?: number
  /** Seconds that a cat of size 1 wriggles before it pounces; 1.25. */
  wiggle?: number
  /** Whether a goat rears to browse; true. */
  rear?: boolean
  /** Metres that a bird, a lamb or a rabbit of size 1 jumps, … */
  height?: number
  /** … and how far the rabbit does or a rat scurries. */
  distance?: number
  /** What a fleeing animal runs from, or the heading in which it does. */
  from?: Vector3 | null
  heading?: number
  /** Whether a rat sits up only for as long as there is something above to look at, and stays when it should move. */
  follow?: boolean
  hold?: boolean
  /** The front leg with which a deer stamps: 0 left, 1 right. */
  leg?: number
  /** How often a deer or a sheep stamps, or that it does so once; and whether each stamp is a blow. */
  count?: number
  quick?: boolean
  hit?: boolean
  /** Metres that a ram of size 1 walks off before it charges. */
  backOff?: number
  /** How often a frog croaks in a call; 3 to 6 times. */
  notes?: number
  /** A bird's idle behaviour. */
  behaviour?: string
  /** A bird's perch: its place, radius and direction. */
  position?: Vector3 | null
  radius?: number
  axis?: Vector3 | null
  /** Whether a spider dies on its side or on its back. */
  onSide?: boolean
}

interface ActionRecord {
  name: string
  /** Seconds since the start. */
  t: number
  /** Weight, 0 to 1. Definitions are handed its smoothstep. */
  w: number
  opts: ActionOptions
  /** The species' tuning of this action. */
  tune: object
  promise: Promise<ActionResult>
  /** Only the first result counts. */
  settle: (result: ActionResult) => void
}

/** An action that ends by itself. Its definition keeps its own state here too. */
export interface OneShotRecord extends ActionRecord {
  /** Seconds; infinite until it is stopped. */
  dur: number
  /** Fading out. */
  stopping: boolean
  reason?: ActionResult
  /** Seconds of a full fade. */
  fade: number
  speed: number
  airborne: boolean
}

/** A posture that lasts until something replaces it. */
export interface PostureRecord extends ActionRecord {
  /** 1 while wanted, 0 while left. */
  target: number
  fadeIn: number
  fadeOut: number
  side: number
  reached: boolean
}

/** What differs between the plans' layers: the engine, what its actions ease and what their records hold. */
export interface ActionPlan {
  engine: ActingEngine
  oneshot: OneShotRecord
  posture: PostureRecord
  /** `w`: how far the animal idles, 0 to 1. */
  idle: { w: number }
}

interface ActingEngine {
  /** What actions ask of the body in this frame. */
  P: object
  emit: Emit
  rand: () => number
  pos: Vector3
  heading: number
}

/** Eases the pose by `weight`. */
type Apply<Plan extends ActionPlan, Rec> = {
  apply(pose: Plan['engine']['P'], weight: number, record: Rec, layer: ActionLayer<Plan>, dt: number): void
}

export interface PostureDefinition<Plan extends ActionPlan, Rec = Plan['posture']> extends Apply<Plan, Rec> {
  kind?: 'posture'
  /** Seconds. */
  fadeIn: number
  fadeOut: number
}

export interface OneShotDefinition<Plan extends ActionPlan, Rec = Plan['oneshot']> extends Apply<Plan, Rec> {
  kind?: 'oneshot'
  start(record: Rec, layer: ActionLayer<Plan>): void
  /** True when it has finished. `dt` runs at the record's speed. */
  update(record: Rec, dt: number, layer: ActionLayer<Plan>): boolean
  /** Once, as it starts to fade out. */
  end?(record: Rec, layer: ActionLayer<Plan>): void
  onLand?(record: Rec, layer: ActionLayer<Plan>): void
  fade?: number
  /** Plays beside others, and through a change of posture. */
  overlay?: boolean
  /** May leave the ground, where nothing stops it. */
  airborne?: boolean
  needsStand?: boolean
}

/** How a plan's layer decides. Where a rule is absent, what its comment says holds. */
export interface ActionRules<Plan extends ActionPlan, Layer = ActionLayer<Plan>> {
  names: readonly string[]
  oneshots: Readonly<Record<string, OneShotDefinition<Plan>>>
  postures: Readonly<Record<string, PostureDefinition<Plan>>>
  /** Tuning by action. */
  tuning: object
  idle: Plan['idle']
  /** Other names of actions; "idle" always means "stand". */
  aliases?: Readonly<Record<string, string>>
  /** Seconds of a one-shot's fade where its definition gives none; 0.12. */
  fade?: number
  /** Whether the option `speed` shortens the fade into a posture; true. */
  speedsPostures?: boolean
  /** The side on which the dead lie after a blow toward their left; −1. */
  sideAfterBlowToLeft?: 1 | -1
  /** Postures whose side the next one keeps, and from which the animal falls asleep without rising; none. */
  lying?: readonly string[]

  /** Makes the pose neutral, at the start of a frame. */
  neutral(layer: Layer, dt: number): void
  /** Nothing can stop it now; never. */
  committed?(record: Plan['oneshot'], layer: Layer): boolean
  /** A posture keeps the animal from moving; any that is wanted or still weighs more than 0.02. */
  holdsStill?(layer: Layer): boolean
  /** While held still, the animal rises before this one-shot. */
  standsFirst(name: string, definition: OneShotDefinition<Plan>, layer: Layer): boolean
  /** A one-shot that can't start now; all but "hit" during a committed one. */
  refuses?(name: string, layer: Layer): boolean
  /** Whether a new one-shot ends a running one; see `displaces`. */
  displaces?(running: Plan['oneshot'], name: string, layer: Layer): boolean
  /** Whether a new posture ends a running one-shot; all but "hit", committed ones and overlays. */
  yields?(running: Plan['oneshot'], posture: string, layer: Layer): boolean
  /** Whether playing the posture that holds starts it anew; never. */
  restarts?(posture: string): boolean

  /** Completes a new posture's record; `from` is the lying posture out of which the animal falls asleep. */
  begins?(record: Plan['posture'], from: Plan['posture'] | null, layer: Layer): void
  /** After a posture was announced. */
  began?(record: Plan['posture'], layer: Layer): void
  /** What a posture's weight moves toward; its target. */
  goal?(record: Plan['posture']): number
  /** At full weight, whether a posture is also reached; true. */
  reached?(record: Plan['posture'], layer: Layer): boolean
  /** A posture that was left and has faded out may go; true. */
  gone?(record: Plan['posture'], layer: Layer): boolean
  /** No posture keeps the animal from standing; none is left. */
  standing?(layer: Layer): boolean

  /** Whether the animal idles, and how fast its idle weight rises and falls, per second. */
  idles(layer: Layer): boolean
  idleRise: number
  idleFall: number
  applyIdle(pose: Plan['engine']['P'], weight: number, dt: number, layer: Layer): void
  /** Whether moving ends this one-shot. */
  interrupted(record: Plan['oneshot'], layer: Layer): boolean
  /** Seconds in which an ended one-shot fades; its `fade`. */
  fadeOut?(record: Plan['oneshot']): number
  /** After all have eased the pose, before ended ones leave. */
  eased?(layer: Layer, dt: number): void
  /** After ended one-shots have left. */
  updated?(layer: Layer): void
}
