/*
 * Keeps the running postures and one-shots as records with a weight from 0 to 1, and blends them
 * into the engine's pose each frame. play() checks whether an action may start, ends what it
 * displaces and returns a promise; update() then moves the weights, applies the poses, settles
 * promises and sends the end events. An ended action stays listed while its weight fades, so old
 * and new overlap. The rules object decides what differs between plans, with defaults here for its
 * optional parts.
 */
import { clamp, smoothstep } from '../scalar.ts'
import type { ActionOptions, ActionPlan, ActionResult, ActionRules } from './actions.ts'
import type { MotionState } from './engine.ts'

/** Plays postures and one-shots: all five engines have one, each with its plan's rules. */
export class ActionLayer<Plan extends ActionPlan> {
  /**
   * At most one record has a target above 0, the posture that is wanted; the others are fading
   * out.
   */
  readonly postures: Plan['posture'][] = []
  readonly oneshots: Plan['oneshot'][] = []
  /** As published: "stand", "standing-up", a posture's name or "dead". */
  posture = 'stand'
  /**
   * Set while somebody waits for the animal to stand; all who ask meanwhile share its promise.
   */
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
    // After clear() this comes before the check for unknown names, so even those resolve to
    // "stopped".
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
      // Only marks the record; it fades in later updates, and its promise settles when it is
      // dropped.
      if ((!name || record.name === name) && !this.committed(record)) this.end(record, 'stopped')
    }
    const held = this.wanted()
    if (held && (name ? held.name === name : held.name !== 'death')) void this.stand()
  }

  holdsStill(): boolean {
    if (this.rules.holdsStill) return this.rules.holdsStill(this)
    // A posture that is being left stops holding the animal once its weight is down to 0.02,
    // slightly before it is gone.
    for (const { target, w } of this.postures) if (target > 0 || w > 0.02) return true
    return false
  }

  dead(): boolean {
    // True from the moment death is played, not only once the animal lies there.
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
    // The first reason stands: an action that was interrupted can't become "done" while it fades.
    if (record.stopping) return
    record.stopping = true
    record.reason = reason
    this.rules.oneshots[record.name].end?.(record, this)
  }

  /** What the animal does. */
  current(): string | null {
    // The earliest one-shot still running wins, overlays included; a posture counts only when
    // there is none.
    for (const record of this.oneshots) if (!record.stopping) return record.name
    return this.wanted()?.name ?? (this.standReq ? 'stand' : null)
  }

  publish(state: MotionState): void {
    state.action = this.current()
    state.posture = this.posture
    state.dead = this.dead()
  }

  onLand(): void {
    for (const record of this.oneshots) this.rules.oneshots[record.name].onLand?.(record, this)
  }

  /** For good: whoever waits is told "stopped". */
  clear(): void {
    this.closed = true
    // Promises that were settled before keep their result, so a posture already reached stays
    // "done".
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
    // Weights move before the poses are applied, so a posture played since the last frame shows in
    // this one. Its end events go out before the one-shots run, so one that a listener starts now
    // still takes part in this frame.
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
    // Nothing is held or fading, so there is nothing to wait for and no event to send.
    if (!this.postures.length) return Promise.resolve('done')
    this.leavePostures()
    this.standReq ??= pending()
    // Taken before the event goes out: a listener may play a posture, which sets standReq to null.
    const { promise } = this.standReq
    this.engine.emit('actionStart', { name: 'stand' })
    return promise
  }

  private leavePostures(): void {
    for (const record of this.postures) {
      if (record.target <= 0) continue
      // The weight stays as it is and sinks from there, so the pose doesn't jump. Settling changes
      // nothing for a posture that was already reached.
      record.target = 0
      record.settle('interrupted')
    }
  }

  private playPosture(name: string, opts: ActionOptions): Promise<ActionResult> {
    const { rules, engine } = this
    const held = this.wanted()
    if (held?.name === 'death' && name !== 'death') return Promise.resolve('refused')
    if (held?.name === name && !rules.restarts?.(name)) return held.promise
    // Death alone may break in on a committed one-shot.
    if (name !== 'death' && this.anyCommitted()) return Promise.resolve('refused')
    this.leavePostures()
    this.standReq?.settle('interrupted')
    this.standReq = null
    for (const running of this.oneshots) {
      // Unless the rules say otherwise, hits, overlays and committed one-shots go on beside the
      // new posture.
      const yields = rules.yields
        ? rules.yields(running, name, this)
        : running.name !== 'hit' && !this.committed(running) && !rules.oneshots[running.name].overlay
      if (yields) this.end(running, 'interrupted')
    }

    // Speed shortens only the fade in: 0.5 s at speed 2 become 0.25 s. A speed of 0 counts as 1.
    const { fadeIn, fadeOut } = rules.postures[name]
    // Found even though it has just been told to leave, since leaving records stay listed until
    // they have faded.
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
    // Sleep takes the weight over from lying: from 0.6 it goes on at 0.6. The old record goes at
    // once, or both would weigh on the pose together.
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
      // The part of the blow that goes across the heading. At heading 0 a direction of (1, 0, 0)
      // gives 1, so the side is −1 by default.
      const toLeft = direction.x * Math.cos(heading) - direction.z * Math.sin(heading) > 0
      const { sideAfterBlowToLeft = -1 } = this.rules
      chosen = toLeft ? sideAfterBlowToLeft : -sideAfterBlowToLeft
    }
    // An animal that already lies keeps its side, even when a blow kills it, unless the caller
    // names one.
    return lying && side == null ? lying.side : chosen
  }

  private playOneShot(name: string, opts: ActionOptions): Promise<ActionResult> {
    const { rules } = this
    const definition = rules.oneshots[name]
    if (this.dead() && name !== 'hit') return Promise.resolve('refused')
    if (this.holdsStill() && rules.standsFirst(name, definition, this)) {
      // Goes through play() again after standing up, so every check is made anew on the state of
      // that moment.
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
    // The record is not listed yet, so current() doesn't name it while start runs.
    definition.start(record, this)
    this.oneshots.push(record)
    this.engine.emit('actionStart', { name })
    return record.promise
  }

  /** An action starts anew over itself; one that is no overlay ends all others that are none. */
  displaces(running: Plan['oneshot'], name: string): boolean {
    const { oneshots } = this.rules
    if (running.name === name) return true
    // While something is committed, a newcomer such as a hit ends nothing but an earlier run of
    // itself.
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
      // A rule may hold the weight at another level; target itself still tells whether the posture
      // is wanted.
      const goal = rules.goal?.(record) ?? record.target
      record.w =
        goal > record.w
          ? Math.min(goal, record.w + dt / record.fadeIn)
          : Math.max(goal, record.w - dt / record.fadeOut)
      const full = record.target > 0 && record.w >= 1
      // A posture ends, for its caller and for listeners, when it is fully taken up, not when it
      // is left. The flag keeps this from happening again in later frames.
      if (full && !record.reached && (rules.reached?.(record, this) ?? true)) {
        record.reached = true
        record.settle('done')
        this.ended.push({ name: record.name })
      }
      const gone = record.target <= 0 && record.w <= 0 && (rules.gone?.(record, this) ?? true)
      // Moves the kept records forward in place, in their old order; the length is cut after the
      // loop.
      if (!gone) postures[kept++] = record
    }
    postures.length = kept

    const held = this.wanted()
    // The rules may call the animal standing by their own measure; otherwise the last posture must
    // have faded.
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
    // Speed drives the action's own clock but not its fades: at speed 2 an action of 1 s is over
    // in 0.5 s, and its fade takes as long as ever.
    const ownDt = dt * record.speed
    record.t += ownDt
    // Once stopping, an action is no longer updated, but still applied with falling weight.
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
        // The caller hears of the end only now, after the fade, though the reason was fixed when
        // the action was ended.
        record.settle(reason)
        this.ended.push({ name: record.name, reason })
      } else this.oneshots[kept++] = record
    }
    this.oneshots.length = kept
  }

  private announceEnded(): void {
    // Each entry leaves the list before its event is sent, so a listener that causes another
    // announcement can't make it sound twice.
    while (this.ended.length) this.engine.emit('actionEnd', this.ended.shift()!)
  }
}

/**
 * Hands out the resolver beside its promise, so that a record can be settled from elsewhere. Only
 * the first call counts.
 */
function pending() {
  let settle!: (result: ActionResult) => void
  const promise = new Promise<ActionResult>((resolve) => (settle = resolve))
  return { promise, settle }
}
