import type { Vector3 } from 'three'
import { clamp, smoothstep } from '../scalar.ts'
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

/** Plays postures and one-shots: all five engines have one, each with its plan's rules. */
export class ActionLayer<Plan extends ActionPlan> {
  readonly postures: Plan['posture'][] = []
  readonly oneshots: Plan['oneshot'][] = []
  /** As published: "stand", "standing-up", a posture's name or "dead". */
  posture = 'stand'
  standReq: { promise: Promise<ActionResult>; settle: (result: ActionResult) => void } | null = null
  readonly idle: Plan['idle']
  readonly names: readonly string[]
  readonly tuning: object
  readonly engine: Plan['engine']
  private readonly rules: ActionRules<Plan>
  private closed = false
  /** What ended in this frame. Listeners may play something new, so they are told once the lists are sound. */
  private readonly ended: { name: string; reason?: ActionResult }[] = []

  constructor(engine: Plan['engine'], rules: ActionRules<Plan>) {
    this.engine = engine
    this.rules = rules
    this.names = rules.names
    this.tuning = rules.tuning
    this.idle = rules.idle
  }

  play(asked: string, opts: ActionOptions = {}): Promise<ActionResult> {
    const { rules } = this
    const name = asked === 'idle' ? 'stand' : (rules.aliases?.[asked] ?? asked)
    if (this.closed) return Promise.resolve('stopped')
    if (name === 'stand') return this.stand()
    if (Object.hasOwn(rules.postures, name)) return this.playPosture(name, opts)
    if (Object.hasOwn(rules.oneshots, name)) return this.playOneShot(name, opts)
    return Promise.reject(new Error(`procedural-animals: unknown action "${asked}"`))
  }

  /** Committed one-shots go on, and without a name so does death. */
  stop(asked?: string): void {
    const name = asked && (this.rules.aliases?.[asked] ?? asked)
    for (const record of this.oneshots) {
      if ((!name || record.name === name) && !this.committed(record)) this.end(record, 'stopped')
    }
    const held = this.wanted()
    if (held && (name ? held.name === name : held.name !== 'death')) void this.stand()
  }

  holdsStill(): boolean {
    if (this.rules.holdsStill) return this.rules.holdsStill(this)
    for (const { target, w } of this.postures) if (target > 0 || w > 0.02) return true
    return false
  }

  dead(): boolean {
    return this.wanted()?.name === 'death'
  }

  /** For an animal that is asked to move while a posture holds it. */
  requestStand(): void {
    if (!this.standReq && !this.dead()) void this.stand()
  }

  committed(record: Plan['oneshot']): boolean {
    return !record.stopping && (this.rules.committed?.(record, this) ?? false)
  }

  anyCommitted(): boolean {
    for (const record of this.oneshots) if (this.committed(record)) return true
    return false
  }

  end(record: Plan['oneshot'], reason: ActionResult): void {
    if (record.stopping) return
    record.stopping = true
    record.reason = reason
    this.rules.oneshots[record.name].end?.(record, this)
  }

  /** What the animal does, as published. */
  current(): string | null {
    for (const record of this.oneshots) if (!record.stopping) return record.name
    return this.wanted()?.name ?? (this.standReq ? 'stand' : null)
  }

  onLand(): void {
    for (const record of this.oneshots) this.rules.oneshots[record.name].onLand?.(record, this)
  }

  /** For good: whoever waits is told "stopped". */
  clear(): void {
    this.closed = true
    for (const record of this.postures) record.settle('stopped')
    for (const record of this.oneshots) record.settle('stopped')
    this.standReq?.settle('stopped')
    this.standReq = null
    this.postures.length = 0
    this.oneshots.length = 0
  }

  /** Makes the frame's pose: idling first, then postures, then one-shots, each easing what is there. */
  update(dt: number): void {
    const { rules, engine } = this
    rules.neutral(this, dt)
    this.fadePostures(dt)
    this.announceEnded()
    const idle = rules.idles(this) ? rules.idleRise * dt : -rules.idleFall * dt
    this.idle.w = clamp(this.idle.w + idle, 0, 1)
    rules.applyIdle(engine.P, this.idle.w, dt, this)
    for (const record of this.postures) {
      rules.postures[record.name].apply(engine.P, smoothstep(0, 1, record.w), record, this, dt)
    }
    for (const record of this.oneshots) this.runOneShot(record, dt)
    rules.eased?.(this, dt)
    this.dropEnded()
    this.announceEnded()
    rules.updated?.(this)
  }

  private wanted(): Plan['posture'] | null {
    for (const record of this.postures) if (record.target > 0) return record
    return null
  }

  private stand(): Promise<ActionResult> {
    if (!this.postures.length) return Promise.resolve('done')
    this.leavePostures()
    this.standReq ??= pending()
    const { promise } = this.standReq
    this.engine.emit('actionStart', { name: 'stand' })
    return promise
  }

  private leavePostures(): void {
    for (const record of this.postures) {
      if (record.target <= 0) continue
      record.target = 0
      record.settle('interrupted')
    }
  }

  private playPosture(name: string, opts: ActionOptions): Promise<ActionResult> {
    const { rules, engine } = this
    const held = this.wanted()
    if (held?.name === 'death' && name !== 'death') return Promise.resolve('refused')
    if (held?.name === name && !rules.restarts?.(name)) return held.promise
    if (name !== 'death' && this.anyCommitted()) return Promise.resolve('refused')
    this.leavePostures()
    this.standReq?.settle('interrupted')
    this.standReq = null
    for (const running of this.oneshots) {
      const yields = rules.yields
        ? rules.yields(running, name, this)
        : running.name !== 'hit' && !this.committed(running) && !rules.oneshots[running.name].overlay
      if (yields) this.end(running, 'interrupted')
    }

    const { fadeIn, fadeOut } = rules.postures[name]
    const lying = this.postures.find((record) => rules.lying?.includes(record.name)) ?? null
    const record: Plan['posture'] = {
      name,
      t: 0,
      w: 0,
      target: 1,
      fadeIn: rules.speedsPostures === false ? fadeIn : fadeIn / (opts.speed || 1),
      fadeOut,
      side: this.sideFor(name, opts, lying),
      opts,
      tune: this.tuneOf(name),
      reached: false,
      ...pending(),
    }
    const from = name === 'sleep' ? lying : null
    if (from) record.w = from.w
    rules.begins?.(record, from, this)
    if (from) this.postures.splice(this.postures.indexOf(from), 1)
    this.postures.push(record)
    engine.emit('actionStart', { name })
    if (name === 'death') engine.emit('death', { position: engine.pos.clone() })
    rules.began?.(record, this)
    return record.promise
  }

  private sideFor(name: string, { side, direction }: ActionOptions, lying: Plan['posture'] | null): number {
    const { rand, heading } = this.engine
    let chosen = side ?? (rand() < 0.5 ? -1 : 1)
    if (name === 'death' && direction) {
      const toLeft = direction.x * Math.cos(heading) - direction.z * Math.sin(heading) > 0
      const { sideAfterBlowToLeft = -1 } = this.rules
      chosen = toLeft ? sideAfterBlowToLeft : -sideAfterBlowToLeft
    }
    return lying && side == null ? lying.side : chosen
  }

  private playOneShot(name: string, opts: ActionOptions): Promise<ActionResult> {
    const { rules } = this
    const definition = rules.oneshots[name]
    if (this.dead() && name !== 'hit') return Promise.resolve('refused')
    if (this.holdsStill() && rules.standsFirst(name, definition, this)) {
      return this.stand().then((result) =>
        result === 'refused' || result === 'stopped' ? result : this.play(name, opts),
      )
    }
    const refused = rules.refuses ? rules.refuses(name, this) : name !== 'hit' && this.anyCommitted()
    if (refused) return Promise.resolve('refused')
    for (const running of this.oneshots) {
      if (rules.displaces ? rules.displaces(running, name, this) : this.displaces(running, name)) {
        this.end(running, 'interrupted')
      }
    }
    const record: Plan['oneshot'] = {
      name,
      t: 0,
      w: 0,
      dur: 1,
      stopping: false,
      opts,
      tune: this.tuneOf(name),
      fade: definition.fade ?? rules.fade ?? 0.12,
      speed: opts.speed || 1,
      airborne: definition.airborne ?? false,
      ...pending(),
    }
    definition.start(record, this)
    this.oneshots.push(record)
    this.engine.emit('actionStart', { name })
    return record.promise
  }

  /** An action starts anew over itself; one that is no overlay ends all others that are none. */
  displaces(running: Plan['oneshot'], name: string): boolean {
    const { oneshots } = this.rules
    if (running.name === name) return true
    return !this.anyCommitted() && !oneshots[name].overlay && !oneshots[running.name].overlay
  }

  private tuneOf(name: string): object {
    return (this.tuning as Record<string, object | undefined>)[name] ?? {}
  }

  private fadePostures(dt: number): void {
    const { rules, postures } = this
    let kept = 0
    for (const record of postures) {
      record.t += dt
      const goal = rules.goal?.(record) ?? record.target
      record.w =
        goal > record.w
          ? Math.min(goal, record.w + dt / record.fadeIn)
          : Math.max(goal, record.w - dt / record.fadeOut)
      const full = record.target > 0 && record.w >= 1
      if (full && !record.reached && (rules.reached?.(record, this) ?? true)) {
        record.reached = true
        record.settle('done')
        this.ended.push({ name: record.name })
      }
      const gone = record.target <= 0 && record.w <= 0 && (rules.gone?.(record, this) ?? true)
      if (!gone) postures[kept++] = record
    }
    postures.length = kept

    const held = this.wanted()
    const standing = rules.standing?.(this) ?? !postures.length
    this.posture = held ? (held.name === 'death' ? 'dead' : held.name) : standing ? 'stand' : 'standing-up'
    if (this.standReq && standing) {
      this.standReq.settle('done')
      this.standReq = null
      this.ended.push({ name: 'stand' })
    }
  }

  private runOneShot(record: Plan['oneshot'], dt: number): void {
    const { rules, engine } = this
    const definition = rules.oneshots[record.name]
    if (rules.interrupted(record, this)) this.end(record, 'interrupted')
    const ownDt = dt * record.speed
    record.t += ownDt
    if (!record.stopping && definition.update(record, ownDt, this)) this.end(record, 'done')
    record.w = record.stopping
      ? Math.max(0, record.w - dt / (rules.fadeOut?.(record) ?? record.fade))
      : Math.min(1, record.w + dt / record.fade)
    if (record.w > 0) definition.apply(engine.P, smoothstep(0, 1, record.w), record, this, dt)
  }

  private dropEnded(): void {
    let kept = 0
    for (const record of this.oneshots) {
      if (record.stopping && record.w <= 0) {
        const reason = record.reason ?? 'done'
        record.settle(reason)
        this.ended.push({ name: record.name, reason })
      } else this.oneshots[kept++] = record
    }
    this.oneshots.length = kept
  }

  private announceEnded(): void {
    while (this.ended.length) this.engine.emit('actionEnd', this.ended.shift()!)
  }
}

function pending() {
  let settle!: (result: ActionResult) => void
  const promise = new Promise<ActionResult>((resolve) => (settle = resolve))
  return { promise, settle }
}
