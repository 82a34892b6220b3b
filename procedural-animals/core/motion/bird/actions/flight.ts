/*
 * Sends the bird into the air, brings it down, or makes it glide or flap on request. Except for
 * flapping on the ground, these actions start a manoeuvre or set flags on the engine, then watch
 * its state to learn when they are over. What they must remember between frames sits on their own
 * record, and timeouts end a takeoff or a landing that gets nowhere.
 */
import { DEG, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import type { BirdOneShot, BirdOneShotDefinition } from '../action-plan.ts'
import { startLanding } from '../landing.ts'
import { startTakeoff } from '../takeoff.ts'

// These move the bird, not its pose.
const apply = () => {}

interface Flying extends BirdOneShot {
  over?: boolean
  /** A glide: still on its way up, and when it began. */
  waits?: boolean
  t0?: number
  /** Whether it flapped in the air from the start. */
  inAir?: boolean
}

export const takeoff: BirdOneShotDefinition<Flying> = {
  start(record, { engine }) {
    record.dur = Infinity
    // In the air already, there is nothing to start, and the first update ends the action.
    record.over = engine.airborne
    if (record.over) return
    startTakeoff(engine)
    engine.loiter = true
  },
  update: ({ over, t }, _dt, { engine }) => over || engine.mode === 'air' || t > 6,
  apply,
}

export const land: BirdOneShotDefinition<Flying> = {
  start(record, { engine }) {
    record.dur = Infinity
    engine.loiter = false
    const { mode, to, airborne } = engine
    // The bird is still crouching, so the takeoff is called off and it goes back to where it
    // stands. A hop that has left the ground gets no landing of its own below; the action just
    // waits for it to come down.
    if (mode === 'takeoff' && !to!.air) {
      engine.mode = engine.perch ? 'perch' : 'ground'
      engine.to = null
      record.over = true
    } else if (!airborne) record.over = true
    else if (!to?.hopOnly) startLanding(engine, record.opts.target ?? null, 'land')
  },
  update: ({ over, t }, _dt, { engine }) => over || (!engine.airborne && engine.mode !== 'takeoff') || t > 30,
  onLand(record) {
    record.over = true
  },
  apply,
}

export const glide: BirdOneShotDefinition<Flying> = {
  start(record, { engine }) {
    const { loop, duration = 3 } = record.opts
    record.dur = loop ? Infinity : duration
    record.t0 = 0
    record.waits = engine.mode === 'ground' || engine.mode === 'perch'
    if (!record.waits) return
    startTakeoff(engine)
    engine.loiter = true
  },
  update(record, _dt, { engine }) {
    if (record.waits) {
      if (engine.mode !== 'air') return record.t > 6
      record.waits = false
      // The duration counts from here: in the air after 1.2 s, a glide of 3 s ends at 4.2 s.
      record.t0 = record.t
    }
    engine.fl.forceGlide = 1
    return record.t - record.t0! >= record.dur || !engine.airborne
  },
  end(_record, { engine }) {
    engine.fl.forceGlide = 0
  },
  apply,
}

export const flap: BirdOneShotDefinition<Flying> = {
  start(record, { engine }) {
    record.inAir = engine.airborne
    const { loop, duration = record.inAir ? 1.6 : 1.3 } = record.opts
    record.dur = loop ? Infinity : duration
  },
  update({ inAir, t, dur }, _dt, { engine }) {
    if (inAir) engine.fl.forceFlap = 1
    return t >= dur || (inAir === true && !engine.airborne)
  },
  end(_record, { engine }) {
    engine.fl.forceFlap = 0
  },
  apply(pose, w, { inAir, t, dur }) {
    if (inAir) return
    // A looping flap skips the fade, since with an infinite dur both edges of the smoothstep would
    // be Infinity. At 1.3 s, the fade begins at 1 s.
    const still = dur === Infinity ? 1 : 1 - smoothstep(dur - 0.3, dur, t)
    const weight = smoothstep(0, 0.2, t) * still * w
    easeField(pose, 'wingOpen', 1, weight)
    easeField(pose, 'flap', 1, weight)
    easeField(pose, 'flapAmp', 0.8, weight)
    easeField(pose, 'wingElev', 15 * DEG, weight)
    easeField(pose, 'tailFan', 0.5, weight)
    easeField(pose, 'pitch', 0.15, weight)
    easeField(pose, 'fluff', 0.3, weight)
    pose.busyGround = true
  },
}
