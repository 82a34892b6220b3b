/*
 * Builds a chicken's legs and wings from simple blended solids, each tied to a bone and placed by
 * the rig's joints. Both entry points hand a sculptor to bothSides and describe the left limb, so
 * joints and bones carry left-hand names throughout. Factors of the form such as fluff and wingK
 * stretch the sizes and count as 1 when left out. Parts overlap along a limb so that their blends
 * join without gaps.
 */
import { TOE_NUMBERS } from '../../core/rig/bird-rig.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLength, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { sculptWingPart, wingNormal } from '../../kit/bird-sculpt.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { ChickenForm } from './form.ts'
import { addCoverts } from './wing-fit.ts'

export function legs(tools: Sculptor, J: Joints, form: ChickenForm): void {
  bothSides(tools.within({ group: 'legL' }), (side) => {
    leg(side, J, form)
    // A spur of 0, as hens have, or none, as chicks have, leaves the leg without one.
    if (form.spur) spur(side, J, form.spur)
    toes(side, J, form.toeR)
  })
}

function leg({ orientedEll, cone, sphere }: Sculptor, J: Joints, { fluff = 1 }: ChickenForm): void {
  const { kneeL: knee, ankleL: ankle, mtpL: mtp } = J
  const down = (share: number) => vLerp(knee, ankle, share)
  orientedEll('thigh', 'tibiaL', {
    at: down(0.22),
    along: vSub(ankle, knee),
    radii: [0.026 * fluff, 0.046, 0.03 * fluff],
    blend: 0.03,
  })
  cone('trousers', 'tibiaL', {
    from: down(0.3),
    to: down(0.84),
    radii: [0.02 * fluff, 0.0095],
    blend: 0.014,
  })
  // Starts at 0.78 of the way down, above the trousers' end at 0.84, so no gap opens where the
  // feathers stop.
  cone('shank', 'tibiaL', { from: down(0.78), to: ankle, radii: [0.0068, 0.0064], blend: 0.004 })
  sphere('hock', 'tarsusL', { at: vAdd(ankle, [0, 0, -0.0012]), radius: 0.0074, blend: 0.004 })
  cone('tarsus', 'tarsusL', { from: ankle, to: mtp, radii: [0.0062, 0.0056], blend: 0.003 })
  sphere('pad', 'tarsusL', { at: vAdd(mtp, [0, -0.0004, 0.001]), radius: 0.0052, blend: 0.003 })
}

/** Backward, toward the other leg and a little up. */
function spur({ cone }: Sculptor, { ankleL, mtpL }: Joints, size: number): void {
  const root = vLerp(mtpL, ankleL, 0.3)
  const way = vNormalize([-0.45, 0.25, -1])
  // The cone starts 0.003 out from the root and ends at 0.02 times the size, lifted a little more
  // there so that the tip turns upward. Its base stops widening at size 0.9: size 0.8 gives 0.0036
  // * 1.1, and 1 gives 0.0036 * 1.2.
  cone('spur', 'tarsusL', {
    from: vAdd(root, vScale(way, 0.003)),
    to: vAdd(vAdd(root, vScale(way, 0.02 * size)), [0, 0.004 * size, 0]),
    radii: [0.0036 * Math.min(1.2, size + 0.3), 0.0009],
    blend: 0.0025,
  })
}

function toes({ cone }: Sculptor, J: Joints, thickness = 1): void {
  for (const toe of TOE_NUMBERS) {
    const [middle, tip] = [J[`t${toe}mL`], J[`t${toe}tL`]]
    cone('toe', `toe${toe}aL`, {
      from: J.mtpL,
      to: middle,
      radii: [(toe === 1 ? 0.0038 : 0.0044) * thickness, 0.0036 * thickness],
      blend: 0.003,
    })
    cone('toe', `toe${toe}bL`, {
      from: middle,
      to: vLerp(middle, tip, 0.7),
      radii: [0.0036 * thickness, 0.0027 * thickness],
      blend: 0.0025,
    })
    // The claw starts at 0.62 of the second bone, inside the toe that ends at 0.7. Its point keeps
    // a radius of 0.0005 whatever the thickness.
    cone('claw', `toe${toe}bL`, {
      from: vLerp(middle, tip, 0.62),
      to: vAdd(tip, [0, -0.0012, 0]),
      radii: [0.0021 * thickness, 0.0005],
      blend: 0.0012,
    })
  }
}

export function wings(tools: Sculptor, J: Joints, form: ChickenForm): void {
  bothSides(tools.within({ group: 'wingL' }), (side) => {
    wing(side, J, form)
    if (!form.chick) addCoverts(side, J, form)
  })
}

function wing(tools: Sculptor, J: Joints, { chick, wingK = 1 }: ChickenForm): void {
  const { shoulderL: shoulder, elbowL: elbow, wristL: wrist, handTipL: handTip } = J
  const normal = wingNormal(J)
  const drop = chick ? 1.4 : 0.8
  sculptWingPart(tools, 'arm', 'humerusL', normal, {
    from: shoulder,
    to: elbow,
    thickness: 0.009 * wingK,
    width: 0.02 * wingK,
    behind: 0.005 * wingK,
    drop,
    blend: chick ? 0.006 : 0.014,
  })
  sculptWingPart(tools, 'arm', 'ulnaL', normal, {
    from: elbow,
    to: wrist,
    thickness: 0.00675 * wingK,
    width: 0.018 * wingK,
    behind: 0.006 * wingK,
    drop,
    blend: 0.01,
  })
  sculptWingPart(tools, 'hand', 'handL', normal, {
    from: wrist,
    to: handTip,
    thickness: 0.0065 * wingK,
    width: 0.016 * wingK,
    behind: 0.005 * wingK,
    drop,
    blend: 0.007,
  })
  // The skin that spans the wing's fold.
  const root = vLerp(shoulder, elbow, 0.3)
  const toWrist = vSub(wrist, root)
  // Centred at 0.55 of the span with a half-length of 0.62 of it, the ellipsoid runs from about
  // -0.07 to 1.17 even before the extra 0.004. So it sinks into the upper arm and the wrist at its
  // ends.
  tools.orientedEll('patagium', 'ulnaL', {
    at: vAdd(vLerp(root, wrist, 0.55), vScale(normal, 0.0005 * wingK)),
    along: toWrist,
    across: normal,
    radii: [0.0085 * wingK, 0.62 * vLength(toWrist) + 0.004 * wingK, 0.0085 * wingK],
    blend: 0.009,
  })
  tools.sphere('wrist', 'handL', { at: wrist, radius: 0.0085 * wingK, blend: 0.007 })
}
