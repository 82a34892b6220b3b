import { TOE_NUMBERS } from '../../core/rig/bird-rig.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'

/** Feathers cover a golden eagle's legs down to the toes, a bald one's only at the top. */
export function leg({ orientedEll, cone, sphere }: Sculptor, J: Joints, golden: boolean): void {
  const { kneeL: knee, ankleL: ankle, mtpL: mtp } = J
  orientedEll('thigh', 'tibiaL', {
    at: vLerp(knee, ankle, 0.25),
    along: vSub(ankle, knee),
    radii: [0.036, 0.058, 0.032],
    blend: 0.04,
  })
  cone('trousers', 'tibiaL', {
    from: vLerp(knee, ankle, 0.3),
    to: vLerp(knee, ankle, 0.96),
    radii: [0.029, 0.021],
    blend: 0.02,
  })
  if (golden) {
    cone('boot', 'tarsusL', {
      from: vLerp(ankle, mtp, 0.05),
      to: vLerp(ankle, mtp, 0.66),
      radii: [0.017, 0.0115],
      blend: 0.006,
    })
  } else {
    cone('cuff', 'tarsusL', {
      from: ankle,
      to: vLerp(ankle, mtp, 0.42),
      radii: [0.02, 0.0135],
      blend: 0.01,
    })
  }
  cone('tarsus', 'tarsusL', { from: ankle, to: mtp, radii: [0.0115, 0.0098], blend: 0.006 })
  sphere('pad', 'tarsusL', { at: vAdd(mtp, [0, -0.001, 0.003]), radius: 0.0105, blend: 0.005 })
}

export function toes({ cone }: Sculptor, J: Joints): void {
  for (const toe of TOE_NUMBERS) {
    const [middle, tip] = [J[`t${toe}mL`], J[`t${toe}tL`]]
    cone('toe', `toe${toe}aL`, {
      from: J.mtpL,
      to: middle,
      radii: [toe === 1 ? 0.0105 : 0.0092, 0.0082],
      blend: 0.005,
    })
    cone('toe', `toe${toe}bL`, {
      from: middle,
      to: vLerp(middle, tip, 0.5),
      radii: [0.0082, 0.0068],
      blend: 0.004,
    })
    // The talon arches over the toe's end and hooks down.
    const talon = toe <= 2 ? 0.0062 : 0.0054
    const crest = vAdd(vLerp(middle, tip, 0.78), [0, 0.0035, 0])
    cone('claw', `toe${toe}bL`, {
      from: vAdd(vLerp(middle, tip, 0.42), [0, 0.004, 0]),
      to: crest,
      radii: [talon, 0.62 * talon],
      blend: 0.002,
    })
    cone('claw', `toe${toe}bL`, {
      from: crest,
      to: vAdd(tip, [0, -0.0035, 0]),
      radii: [0.62 * talon, 0.0008],
      blend: 0.0015,
    })
  }
}
