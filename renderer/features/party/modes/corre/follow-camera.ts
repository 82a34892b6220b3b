import { type Camera, MathUtils } from 'three'
import { wallTime } from '#core/graphics/frames.ts'
import { lerp } from '#shared/numbers.ts'
import { damp } from '../../core/motion.ts'
import { setPartyHud } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'

/** Seconds for which the camera stays on a body. */
export const RUNNER_SPECTATE_DELAY = 2
const RUNNER_CAM_PAN = 1.1
/** To a racer further away than this, the camera cuts, after waiting for the HUD's fade. */
const RUNNER_CAM_FAR = 40
const RUNNER_CAM_CUT = 0.28
const LEAD = 4.2

type Point = { x: number; y: number }

/** It follows one racer from the side, and pans or cuts to the next. */
export class FollowCamera {
  readonly focus = { x: 0, y: 0 }
  private who?: string
  private change?: { from: Point; isFar: boolean; elapsed: number }
  private height = 3
  private distance = 13

  follow(who: string, target: Point, rate: number, dt: number): void {
    const { focus } = this
    if (this.who && who !== this.who) {
      const isFar = Math.abs(target.x - focus.x) > RUNNER_CAM_FAR
      this.change = { from: { ...focus }, isFar, elapsed: 0 }
      if (isFar) setPartyHud({ fade: wallTime() })
    }
    this.who = who
    if (!this.change) {
      focus.x = damp(focus.x, target.x, rate, dt)
      focus.y = damp(focus.y, target.y, rate, dt)
      return
    }
    const { from, isFar } = this.change
    const progress = Math.min(1, (this.change.elapsed += dt) / (isFar ? RUNNER_CAM_CUT : RUNNER_CAM_PAN))
    const share = isFar ? Math.floor(progress) : MathUtils.smootherstep(progress, 0, 1)
    focus.x = lerp(from.x, target.x, share)
    focus.y = lerp(from.y, target.y, share)
    if (progress === 1) this.change = undefined
  }

  /** With `haste`, from 0 to 1, it pulls back. */
  place(camera: Camera, haste: number, dt: number): void {
    const x = this.focus.x + LEAD
    const lift = 0.45 * Math.max(-1, this.focus.y)
    this.height = damp(this.height, 3.1 + lift, 4, dt)
    this.distance = damp(this.distance, 12.5 + 2.5 * haste, 2, dt)
    camera.position.set(x, this.height, this.distance)
    camera.lookAt(x, 1.7 + lift, 0)
  }
}

/** Whom a user who isn't running watches: the leader at first, the next one at each click. */
export class Spectator {
  private who?: string
  private mournedFor = 0

  /** `running` are the others who are not out. */
  choose(racers: string[], running: string[], xOf: (id: string) => number, clicked: boolean, dt: number) {
    const isOut = this.who !== undefined && !running.includes(this.who)
    this.mournedFor = isOut ? this.mournedFor + dt : 0
    if (this.who && !racers.includes(this.who)) this.who = undefined
    if (!running.length) return this.who

    if (!this.who || this.mournedFor >= RUNNER_SPECTATE_DELAY)
      this.who = running.reduce((leader, id) => (xOf(id) > xOf(leader) ? id : leader))
    else if (clicked && (isOut || running.length > 1)) {
      this.who = running[(running.indexOf(this.who) + 1) % running.length]
      partySynth.fxs.pop()
    }
    return this.who
  }
}
