/*
 * Adds what is the fox's own to the shared quadruped motion: its actions, its way of sitting,
 * sleeping and lying dead, and its restless ears. The update hook eases pose fields over what the
 * pose already holds, and now and then starts an idle spell of listening. The pose hook then turns
 * the ear bones themselves. Timers and ear swivels live in the fox's state, which foxOf finds for
 * the engine.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadHooks, QuadLayer, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { boneAxis, isIdleActDue, playIdly, turnBone } from '../../kit/behaviour.ts'
import { listen } from './listening.ts'
import { attack, pounce } from './pouncing.ts'
import { foxOf } from './state.ts'

const death: QuadAction = { ...QUADRUPED_POSTURES.death, kind: 'posture', fadeOut: 1.2 }

const actions: Readonly<Record<string, QuadAction>> = { attack, pounce, listen, death }

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, oneshots, postures } = layer
  for (const { name, t, w } of oneshots) {
    // A dead fox no longer flinches, so the hit cannot disturb the death pose.
    if (name !== 'hit' || layer.dead()) continue
    // It clamps its tail down.
    const hurt = smoothstep(0, 1, w) * (1 - 0.6 * smoothstep(0.45, 0.75, t))
    easeField(pose, 'tailLift', -0.7, hurt)
    easeField(pose, 'tailStiff', 1.5, hurt)
    easeField(pose, 'tailIdle', 0, hurt)
  }
  for (const posture of postures) settle(pose, engine, posture)

  const fox = foxOf(engine)
  if (!isIdleActDue(layer, fox, dt, 4)) return
  // Sets the next wait, 8 to 18, before the act begins, so that it does not come due again at
  // once.
  fox.nextAct = 8 + 10 * engine.rand()
  playIdly(layer, 'listen', { paw: engine.rand() < 0.45 })
}

/** How a fox sits, sleeps and lies dead. */
function settle(pose: QuadPose, { cfg, fr }: QuadrupedEngine, posture: QuadPosture): void {
  const { name, t, w, side, tune } = posture
  const { s, unit } = cfg
  // Weights combine how far the posture is blended in with how long it has run. The tail of a
  // sitting fox starts to wrap at t = 0.4, is halfway at 0.9 and done at 1.4.
  const weight = smoothstep(0, 1, w)
  if (name === 'death') {
    const still = weight * smoothstep(0.3, 1, t)
    easeField(pose, 'earFlat', 1.1, still)
    easeField(pose, 'earTwitch', 0, still)
    easeField(pose, 'headRoll', 0.8 * side, still)
    pose.headPos.y += 0.035 * s * still
  } else if (name === 'sit') {
    // Its brush lies around its feet.
    const wrapped = weight * smoothstep(0.4, 1.4, t)
    easeField(pose, 'tailSide', 1.5 * side, wrapped)
    easeField(pose, 'tailCurl', 2.2 * side, wrapped)
    easeField(pose, 'tailStiff', 0.8, wrapped)
    easeField(pose, 'headRaise', 0.012 / unit, wrapped)
  } else if (name === 'sleep' && (tune as { style?: string }).style !== 'lateral') {
    // Nose to tail.
    const curled = weight * smoothstep(1.2, 3.2, t)
    // So curled, a body on its side would hold chest and rump in the air.
    easeField(pose, 'roll', 0, curled)
    // Bend, tail and head take their sign from the same side, so nose and tail close the ring
    // together. A lateral sleeper gets none of this.
    easeField(pose, 'bend', 1.8 * side, curled)
    easeField(pose, 'tailSide', 3.6 * side, curled)
    easeField(pose, 'tailCurl', 0, curled)
    easeField(pose, 'tailStiff', 0.6, curled)
    easeField(pose, 'headYaw', 1.5 * side, curled)
    easeField(pose, 'flex', 0.25, curled)
    pose.headPos.addScaledVector(fr.F, -0.1 * s * curled).addScaledVector(fr.Lf, 0.05 * s * side * curled)
    pose.headPos.y += 0.032 * s * curled
  }
}

/** Its ears turn to sounds: a little and often while it listens closely. */
function poseFox(engine: QuadrupedEngine, dt: number): void {
  const { P, speed, cfg, rand, bone, lod } = engine
  const fox = foxOf(engine)
  const { listens, ears } = fox
  // A signal for one frame: read, then cleared, even when the low detail below ends the work
  // early. Whoever wants close listening must set it anew each frame.
  fox.listens = 0
  if (lod >= 2) return
  // A product, so one factor at 0 is enough to still the ears: a fast run, a body on its side or a
  // head steered elsewhere. Closed lids leave 0.2, and flattened ears count less the more the fox
  // listens.
  const free =
    (1 - smoothstep(0.5, 3, speed / cfg.sq)) *
    (1 - 0.8 * P.eyelid) *
    (1 - Math.max(0, P.earFlat) * (1 - listens)) *
    (1 - smoothstep(0.25, 0.7, Math.abs(P.roll))) *
    (1 - clamp(P.headW, 0, 1))
  for (let at = 0; at < 2; at++) {
    const side = at ? -1 : 1
    const ear = at ? bone.earR : bone.earL
    const swivel = ears[at]
    // Close listening runs the clock up to 2.5 times as fast: waits of 0.8 to 3.8 shrink to 0.32
    // to 1.52.
    swivel.next -= dt * (1 + 1.5 * listens)
    if (swivel.next <= 0) {
      swivel.next = 0.8 + 3 * rand()
      // Up to 0.25 either way while listening. Otherwise about a third of the turns go back to
      // rest and the others to between -0.28 and 1.12, mirrored by side so that both ears favour
      // the same sense.
      if (listens > 0.3) swivel.target = 0.5 * (rand() - 0.5)
      else swivel.target = rand() < 0.35 ? 0 : 1.4 * (rand() - 0.2) * side
    }
    // The target is scaled, not the angle, so an ear eases back when its freedom ends and does not
    // snap.
    const angle = swivel.step(swivel.target * free, 17, dt)
    if (Math.abs(angle) >= 0.0001) turnBone(ear, tmpQuatAxisAngle(boneAxis(ear, 1), angle))
  }
}

export const hooks: QuadHooks = { update, pose: poseFox, actions }
