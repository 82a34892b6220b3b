/*
 * Sculpts legs and wings from the left side's joints; bothSides sees to the right. Positions come
 * from the joints rather than from fixed coordinates, so the limbs follow when the skeleton
 * changes. The legs' tags later tell the coat where scales and claws go.
 */
import { TOE_NUMBERS } from '../../core/rig/bird-rig.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import { sculptWing } from '../../kit/bird-sculpt.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools.within({ group: 'legL' }), (side) => {
    leg(side, J)
    toes(side, J)
  })
}

function leg(
  { orientedEll, cone, sphere }: Sculptor,
  { kneeL: knee, ankleL: ankle, mtpL: mtp }: Joints,
): void {
  const down = (share: number) => vLerp(knee, ankle, share)
  orientedEll('thigh', 'tibiaL', {
    at: down(0.22),
    along: vSub(ankle, knee),
    radii: [0.017, 0.03, 0.02],
    blend: 0.02,
  })
  cone('trousers', 'tibiaL', { from: down(0.3), to: down(0.8), radii: [0.014, 0.0075], blend: 0.01 })
  // Starts inside the trousers, whose radius at 0.7 is still about 0.0088 against its 0.0055. That
  // leaves their surface some 0.003 from the shank, beyond the 0.0008 within which the coat paints
  // scales.
  cone('shank', 'tibiaL', { from: down(0.7), to: ankle, radii: [0.0055, 0.0045], blend: 0.004 })
  cone('tarsus', 'tarsusL', { from: ankle, to: mtp, radii: [0.0044, 0.0036], blend: 0.003 })
  sphere('pad', 'tarsusL', { at: vAdd(mtp, [0, -0.0015, 0.001]), radius: 0.0045, blend: 0.003 })
}

function toes({ cone }: Sculptor, J: Joints): void {
  for (const toe of TOE_NUMBERS) {
    const [middle, tip] = [J[`t${toe}mL`], J[`t${toe}tL`]]
    cone('toe', `toe${toe}aL`, {
      from: J.mtpL,
      to: middle,
      radii: [toe === 1 ? 0.0032 : 0.0028, 0.0024],
      blend: 0.0025,
    })
    cone('toe', `toe${toe}bL`, {
      from: middle,
      to: vLerp(middle, tip, 0.72),
      radii: [0.0024, 0.0017],
      blend: 0.002,
    })
    // Begins at 0.65, before the toe ends at 0.72, so that its root is buried and no gap shows.
    cone('claw', `toe${toe}bL`, {
      from: vLerp(middle, tip, 0.65),
      to: tip,
      radii: [0.0015, 0.0003],
      blend: 0.001,
    })
  }
}

export function wings(tools: Sculptor, J: Joints): void {
  // The patagium's negative behind puts it ahead of the bones.
  bothSides(tools.within({ group: 'wingL' }), (side) =>
    sculptWing(side, J, {
      humerus: { thickness: 0.01, width: 0.026, behind: 0.009, blend: 0.012 },
      ulna: { thickness: 0.0085, width: 0.026, behind: 0.011, blend: 0.008 },
      hand: { thickness: 0.0055, width: 0.012, behind: 0.004, blend: 0.006 },
      patagium: { thickness: 0.0065, width: 0.009, behind: -0.009, blend: 0.009 },
      wrist: { radius: 0.0065, blend: 0.006 },
    }),
  )
}
