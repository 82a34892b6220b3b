import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vCross, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { boneDirection } from '../../kit/anatomy.ts'
import { bare, distanceToShapes, wingLay, type BirdSkin } from '../../kit/bird-coat.ts'
import { wingNormal } from '../../kit/bird-sculpt.ts'
import { SHIMMER, type Covering, type Painter } from './covering.ts'
import { chickDown } from './feather-colour.ts'
import type { Palette } from './palette.ts'
import type { ChickenParams } from './variation.ts'

const CLAW_SHADE = hexToLinear(0x6a6056)
const SPUR_SHADE = hexToLinear(0x5a5048)

/** Scales from the shank down, and the claws. */
export function legPainter({ model }: CoatContext<ChickenParams>, { leg }: Palette) {
  const toScales = distanceToShapes(model, 'tarsus', 'toe', 'pad', 'hock', 'spur', 'shank')
  const toClaw = distanceToShapes(model, 'claw')
  const toSpur = distanceToShapes(model, 'spur')
  const foot: Painter = ({ point, normal, bone }) => {
    const isToe = bone.name.startsWith('toe')
    const size = isToe
      ? 0.0028
      : lerp(0.0022, 0.0042, bone.name.startsWith('tarsus') ? smoothstep(-0.2, 0.6, normal[2]) : 0.5)
    const scales: Covering = {
      ...bare(MATERIAL.SCALES, leg, 0.4),
      size,
      lay: isToe ? boneDirection(bone) : [0, -1, 0],
      area: 'leg',
    }
    if (toSpur(point) < 0.0006)
      return { ...scales, ...bare(MATERIAL.KERATIN, mixColor(leg, SPUR_SHADE, 0.45), 0.6) }
    if (toClaw(point) < 0.0005)
      return { ...scales, ...bare(MATERIAL.KERATIN, mixColor(leg, CLAW_SHADE, 0.5), 0.6) }
    return scales
  }
  return { foot, isScaly: ({ point }: BirdSkin) => toScales(point) < 0.0009 }
}

export const paintThigh = ({ fluff, body }: Palette, chick = false): Covering => ({
  material: MATERIAL.FEATHER,
  colour: mixColor(fluff, body, chick ? 0.4 : 0.55),
  fur: chick ? 0.009 : 0.008,
  size: 0.016,
  gloss: 0.3,
  shimmer: 0,
  mark: 1,
  lay: [0, -1, -0.3],
  area: 'fluff',
})

export function wingPainter({ model, rig, params }: CoatContext<ChickenParams>, colours: Palette): Painter {
  const { J, BONES } = rig
  const { chick } = params.form
  const { fluff, body, bow, shimmer = SHIMMER } = colours
  const down = chickDown(params)
  const normals = { L: wingNormal(J, 'L'), R: wingNormal(J, 'R') }
  const lays = new Map(
    BONES.filter(({ name }) => /^(humerus|ulna|hand)/.test(name)).map((bone) => {
      const covertsLie = !chick && !bone.name.startsWith('humerus')
      return [bone, covertsLie ? covertLay(J, bone.side!) : wingLay(J, bone)]
    }),
  )
  const toCoverts = distanceToShapes(model, 'coverts')
  return ({ point, normal, bone }) => {
    // A coarse mesh shows the edges of the covert shield from outside.
    const above = vDot(normal, normals[bone.side!]) >= 0 || toCoverts(point) < 0.003
    const plumage = { size: 0.02, mark: 1, lay: lays.get(bone)!, area: 'wing' } as const
    if (chick) {
      return {
        ...plumage,
        material: MATERIAL.FUR,
        colour: above ? down.top : down.under,
        fur: above ? down.fur : down.furUnder,
        size: down.size,
        gloss: down.gloss,
        shimmer: 0,
      }
    }
    return {
      ...plumage,
      material: MATERIAL.FEATHER,
      colour: above ? bow : mixColor(fluff, body, 0.5),
      fur: 0.003,
      gloss: 0.4,
      shimmer: above ? 0.8 * shimmer : 0,
    }
  }
}

/** Slantwise across the forearm, as the shield of coverts lies. */
function covertLay(J: CoatContext['rig']['J'], side: 'L' | 'R'): Vec3 {
  const towardWrist = vNormalize(vSub(J[`wrist${side}`], J[`elbow${side}`]))
  const backward = vNormalize(vCross(wingNormal(J, side), towardWrist))
  return vAdd(vScale(towardWrist, -0.64), vScale(backward, side === 'L' ? 0.77 : -0.77))
}
