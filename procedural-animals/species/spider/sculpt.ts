import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import type { Joints, RigRecord } from '../../core/rig/rig.ts'
import {
  palpBones,
  palpJoints,
  SPIDER_LEG_SEGMENTS,
  spiderLegBones,
  spiderLegJoints,
} from '../../core/rig/spider-rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { lerp } from '../../core/scalar.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, sculptor, type Sculptor } from '../../kit/sculptor.ts'
import { detailScale, metres, spiderDims, type Radii, type SpiderDims } from './dims.ts'
import { spiderEyes } from './eyes.ts'
import type { SpiderParams } from './variation.ts'

/** Metres in a millimetre. */
const MM = 0.001

/** The thinnest legs and palps that coarse meshes still show: millimetres on a wolf spider. */
const THINNEST: Readonly<Partial<Record<string, number>>> = { medium: 0.26, low: 0.4, crowd: 0.58 }

interface Plan {
  dims: SpiderDims
  J: Joints
  tarantula: boolean
  /** Metres in a millimetre of a wolf spider's details. */
  mm: number
  /** A limb's radius in metres, thick enough for the mesh. */
  thick: (millimetres: number) => number
}

export function sculpt(model: SdfModel, { J }: RigRecord, params: SpiderParams): void {
  const dims = spiderDims(params)
  const mm = detailScale(dims) * MM
  const thinnest = (THINNEST[params.quality] ?? 0) * mm
  const thick = (millimetres: number) => Math.max(millimetres * MM, thinnest)
  const plan: Plan = { dims, J, tarantula: params.variant === 'tarantula', mm, thick }
  const tools = sculptor(model)
  carapace(tools, plan)
  eyes(tools, plan, params)
  abdomen(tools, plan)
  spinnerets(tools, plan)
  bothSides(tools, (side) => chelicera(side, plan))
  bothSides(tools, (side) => palp(side, plan, params.palpBulb))
  bothSides(tools, (side) => {
    for (const pair of [1, 2, 3, 4]) leg(side, plan, pair)
  })
}

function carapace({ ell }: Sculptor, { dims, J, tarantula, mm }: Plan): void {
  const { wid, top, rearTop, bottom, headW } = dims.carapace
  const detail = mm / MM
  const rear = J.pedA[2] / MM
  const length = J.front[2] / MM - rear
  const middleTop = lerp(rearTop, top, tarantula ? 0.75 : 0.55)
  const headHeight = (tarantula ? 3.2 : 2.3) * detail
  /** Millimetres; lengthwise as a share of the carapace. */
  const at = (y: number, along: number) => metres([0, y, rear + along * length])

  ell('thorax', 'prosoma', {
    at: at((middleTop + bottom) / 2, 0.42),
    radii: metres([wid / 2, (middleTop - bottom) / 2, 0.41 * length]),
    blend: 0,
  })
  ell('thoraxRear', 'prosoma', {
    at: at((rearTop + bottom) / 2 + 0.2 * detail, 0.2),
    radii: metres([0.36 * wid, (rearTop - bottom) / 2, 0.2 * length]),
    blend: 0.9 * mm,
  })
  ell('cephalic', 'head', {
    at: at(top - headHeight, 0.78),
    radii: metres([headW / 2, headHeight, 0.26 * length]),
    axis: [0, tarantula ? 0.05 : 0.18, 1],
    blend: 1.2 * mm,
  })
  ell('clypeus', 'head', {
    at: vAdd(J.front, [0, -0.2 * mm, -0.9 * mm]),
    radii: [0.36 * headW * MM, 1.1 * mm, 0.9 * mm],
    blend: 0.8 * mm,
  })
  ell('sternum', 'prosoma', {
    at: at(bottom + 0.45 * detail, 0.5),
    radii: [0.27 * wid * MM, 0.7 * mm, 0.3 * length * MM],
    blend: 0.8 * mm,
  })
  ell('labium', 'prosoma', {
    at: at(bottom + 0.6 * detail, 0.86),
    radii: [0.9 * mm, 0.55 * mm, 0.9 * mm],
    blend: 0.5 * mm,
  })
  ell('fovea', 'prosoma', {
    at: at(middleTop + 0.02 * detail, 0.36),
    radii: [0.16 * mm, 0.3 * mm, 0.9 * mm],
    blend: 0.25 * mm,
    carve: true,
  })
  if (!tarantula) return
  // The mound on which the eyes sit.
  ell('tubercle', 'head', {
    at: vAdd(J.ceph, metres([0, 1.7, 5.4])),
    radii: metres([2.3, 1.3, 1.9]),
    blend: 1.1 * mm,
  })
}

function eyes(tools: Sculptor, { J }: Plan, params: SpiderParams): void {
  for (const spec of spiderEyes(params)) {
    const frame = eyeFrame(spec, J.ceph, 1)
    const { r } = spec
    bothSides(tools, ({ sphere }) => {
      sphere('eyerim', 'head', { at: fromEye(frame, [0, 0, -0.25 * r]), radius: 1.05 * r, blend: 0.6 * r })
      sphere('eyesocket', 'head', {
        at: fromEye(frame, [0, 0, 0.1 * r]),
        radius: 0.98 * r,
        blend: 0.15 * r,
        carve: true,
      })
    })
  }
}

function abdomen({ cone, ell }: Sculptor, { dims, J, tarantula, mm }: Plan): void {
  cone('pedicel', 'pedicel', {
    from: J.pedA,
    to: J.pedB,
    radii: tarantula ? [1.9 * MM, 1.8 * MM] : [0.75 * MM, 0.7 * MM],
    blend: 0.3 * mm,
  })
  const middle = metres(dims.abdomen.c)
  const [wide, high, long] = metres(dims.abdomen.r)
  ell('abdomen', 'abdomen', { at: middle, radii: [wide, high, long], axis: [0, 0.06, 1], blend: 0 })
  ell('abdomenFront', 'abdomen', {
    at: vAdd(middle, [0, -0.05 * high, 0.52 * long]),
    radii: [0.7 * wide, 0.72 * high, 0.45 * long],
    blend: mm,
  })
  ell('abdomenRear', 'abdomen', {
    at: vAdd(middle, [0, -0.12 * high, -0.6 * long]),
    radii: [0.72 * wide, 0.72 * high, 0.42 * long],
    blend: 1.2 * mm,
  })
}

/** A long and a short one: where they begin and end beside the abdomen's end, in millimetres. */
interface Spinneret {
  from: Vec3
  to: Vec3
  /** How far it reaches toward the joint at the tip. */
  reach: number
  /** Factors on the spinnerets' radius. */
  radii: Radii
  blend: number
}

const WOLF_SPINNERETS: readonly Spinneret[] = [
  { from: [0.45, -0.25, 0.3], to: [0.5, -0.2, 0], reach: 0.9, radii: [1, 0.7], blend: 0.25 },
  { from: [0.2, -0.6, 0.3], to: [0.2, -0.55, 0], reach: 0.7, radii: [0.8, 0.55], blend: 0.25 },
]
const TARANTULA_SPINNERETS: readonly Spinneret[] = [
  { from: [1.1, -0.4, 0.8], to: [1.9, 0.9, 0], reach: 1.15, radii: [1, 0.62], blend: 0.8 },
  { from: [0.55, -1.2, 0.8], to: [0.6, -1.4, 0], reach: 0.45, radii: [0.6, 0.45], blend: 0.6 },
]

function spinnerets(tools: Sculptor, { dims, J, tarantula }: Plan): void {
  bothSides(tools, ({ cone }) => {
    for (const { from, to, reach, radii, blend } of tarantula ? TARANTULA_SPINNERETS : WOLF_SPINNERETS) {
      cone('spinneret', 'spinnerets', {
        from: vAdd(J.abdEnd, metres(from)),
        to: vAdd(vLerp(J.abdEnd, J.spinTip, reach), metres(to)),
        radii: [radii[0] * dims.spinR * MM, radii[1] * dims.spinR * MM],
        blend: blend * MM,
      })
    }
  })
}

/** A jaw and its fang. */
function chelicera(tools: Sculptor, { dims, J, tarantula, mm }: Plan): void {
  const { cheBaseL: base, cheTipL: tip, fangTipL: fangTip } = J
  const [baseRadius, tipRadius] = [dims.chel.r[0] * MM, dims.chel.r[1] * MM]
  const along = vNormalize(vSub(tip, base))
  const length = vLength(vSub(tip, base))
  const jaw = tools.within({ group: 'chelL', part: 'chelL' })
  jaw.cone('chelicera', 'cheliceraL', {
    from: base,
    to: vSub(tip, vScale(along, 0.4 * tipRadius)),
    radii: [baseRadius, tipRadius],
    blend: 0,
  })
  jaw.orientedEll('chelicera', 'cheliceraL', {
    at: vAdd(vLerp(base, tip, 0.35), [0.1 * mm, 0, (tarantula ? 0.8 : 0.35) * mm]),
    radii: [0.92 * baseRadius, 0.4 * length, 0.95 * baseRadius],
    along,
    blend: 0.5 * mm,
  })
  jaw.orientedEll('fangGroove', 'cheliceraL', {
    at: vAdd(vLerp(base, tip, 0.8), [-0.55 * mm, 0, 0.1 * mm]),
    radii: [0.35 * tipRadius, 0.22 * length, 0.4 * tipRadius],
    along,
    blend: 0.2 * mm,
    carve: true,
  })

  const radius = dims.chel.fangR * MM
  const way = vSub(fangTip, tip)
  const toward = vNormalize(way)
  const bend = vNormalize(vCross(toward, [1, 0, 0]))
  const middle = vAdd(vLerp(tip, fangTip, 0.5), vScale(bend, 0.12 * vLength(way)))
  const fang = tools.within({ group: 'fangL', part: 'fangL' })
  fang.cone('fang', 'fangL', {
    from: vSub(tip, vScale(toward, 0.5 * radius)),
    to: middle,
    radii: [radius, 0.62 * radius],
    blend: 0.08 * mm,
  })
  fang.cone('fang', 'fangL', {
    from: middle,
    to: fangTip,
    radii: [0.62 * radius, 0.12 * radius],
    blend: 0.08 * mm,
  })
}

function palp(tools: Sculptor, { dims, J, mm, thick }: Plan, bulb: number): void {
  const { cone, sphere, orientedEll } = tools.within({ group: 'PL' })
  const joints = palpJoints('L').map((name) => J[name])
  const bones = palpBones('L')
  for (const [at, [from, to]] of dims.palp.r.entries()) {
    cone(at ? 'palp' : 'palpcoxa', bones[at], {
      from: joints[at],
      to: joints[at + 1],
      radii: [thick(from), thick(to)],
      blend: (at ? 0.09 : 0.6) * mm,
    })
    if (at < 1 || at > 4) continue
    sphere('knuckle', bones[at], { at: joints[at + 1], radius: thick(1.08 * to), blend: 0.08 * mm })
  }
  if (bulb <= 0) return
  const [tarsus, tip] = joints.slice(5)
  const along = vSub(tip, tarsus)
  orientedEll('palpbulb', bones[5], {
    at: vLerp(tarsus, tip, 0.5),
    radii: [0.65 * (0.62 * bulb + 0.3) * mm, 0.36 * vLength(along), 0.65 * (0.7 * bulb + 0.3) * mm],
    along,
    blend: 0.2 * mm,
  })
}

function leg(tools: Sculptor, { dims, J, mm, thick }: Plan, pair: number): void {
  const key = `${tools.side > 0 ? 'L' : 'R'}${pair}`
  const own = tools.within({ group: key, part: `leg${key}` })
  const body = tools.within({ group: key })
  const joints = spiderLegJoints(pair, 'L').map((name) => J[name])
  const bones = spiderLegBones(pair, 'L')
  const stout = pair === 4 ? dims.hindR : pair === 3 ? (1 + dims.hindR) / 2 : 1

  for (const [at, [from, to]] of dims.legR.entries()) {
    const [start, end] = joints.slice(at, at + 2)
    const along = vNormalize(vSub(end, start))
    // The leg's base also belongs to the body's mesh, which hands over to the leg's own.
    for (const part of at <= 1 ? [body, own] : [own]) {
      part.cone(SPIDER_LEG_SEGMENTS[at], bones[at], {
        from: at ? start : vSub(start, vScale(along, 0.6 * mm)),
        to: end,
        radii: [thick(from * stout), thick(to * stout)],
        blend: (at ? 0.07 : part === body ? 0.55 : 0.1) * mm,
      })
      if (at < 1 || at > 5) continue
      part.sphere('knuckle', bones[at], {
        at: vSub(end, vScale(along, 0.25 * to * MM)),
        radius: thick(to * stout * (at === 2 ? 1.12 : 1.06)),
        blend: 0.07 * mm,
      })
    }
  }
  const [tarsus, claw] = joints.slice(-2)
  const tip = dims.legR[6][1]
  own.sphere('claws', bones[6], {
    at: vSub(claw, vScale(vNormalize(vSub(claw, tarsus)), 0.3 * tip * MM)),
    radius: thick(1.02 * stout * tip),
    blend: 0.06 * mm,
  })
}
