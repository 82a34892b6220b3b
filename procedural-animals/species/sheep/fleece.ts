/*
 * Adds soft shapes for a sheep's wool to the Sculptor it is given, each one a little larger than
 * the body beneath. The wool depth in the params is first turned into a depth for body, neck and
 * legs and one blend width, and the helpers add those depths to bare measurements, so thicker wool
 * swells the whole animal. Barrel, neck and legs share these depths, while head and tail work from
 * the params directly. Merinos alone get cheek wool and neck folds, and wool farther down their
 * legs.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { Build } from './build.ts'
import { HEAD } from './head.ts'
import { hasLongTail } from './skeleton.ts'
import type { SheepParams } from './variation.ts'

/** How much wool lies on each part, in metres, and over how much its shapes melt together. */
interface Depths {
  body: number
  neck: number
  legs: number
  blend: number
}

/** Soft shapes over the body: the wool's volume, without its locks. */
export function fleece(tools: Sculptor, J: Joints, params: SheepParams, build: Build): void {
  const { wool } = params
  const merino = params.variant === 'merino'
  // With 0.05 of wool, a merino gets 0.05 on the neck and 0.0425 on the legs, any other sheep
  // 0.045 and 0.035. The blend is 0.0475 for both, since deeper wool needs wider melting to hide
  // the joins.
  const depths = {
    body: wool,
    neck: merino ? wool : 0.9 * wool,
    legs: merino ? 0.85 * wool : 0.7 * wool,
    blend: 0.035 + 0.25 * wool,
  }
  barrel(tools, depths, build)
  neckWool(tools, J, params, depths, build)
  headWool(tools, params, merino)
  bothSides(tools, (left) => legWool(left, J, depths, merino))
  tailWool(tools, J, params)
  if (merino) neckFolds(tools, J, params.folds, depths, build)
}

/** Sections from the chest backward: width, what they lack at top and bottom, and length; `perWool` lengthens them. */
const SECTIONS = [
  { bone: 'chest', z: 0.2, width: 0.9, top: 0, bottom: 0.02, length: 0.16, perWool: 0.7 },
  { bone: 'spine3', z: 0.03, width: 1, top: 0, bottom: -0.01, length: 0.17, perWool: 0.45 },
  { bone: 'spine2', z: -0.14, width: 1.02, top: 0, bottom: 0, length: 0.15, perWool: 0.4 },
  { bone: 'spine1', z: -0.28, width: 1.02, top: 0.005, bottom: 0.03, length: 0.13, perWool: 0.4 },
  { bone: 'pelvis', z: -0.4, width: 0.98, top: 0, bottom: 0.06, length: 0.13, perWool: 0.8 },
]

function barrel(tools: Sculptor, { body: wool, blend }: Depths, { girth }: Build): void {
  const { ell } = tools
  // The sides gain the full depth, the back 0.72 of it and the underside 0.3. With girth 1 and
  // 0.05 of wool the half width is 0.205, against 0.152 for the bare ribcage, while the top rises
  // by 0.036 and the bottom sinks by 0.015.
  const halfWidth = 0.155 * girth + wool
  const top = 0.685 + 0.72 * wool
  const bottom = 0.305 - 0.3 * wool
  for (const section of SECTIONS) {
    const { bone, z } = section
    const width = halfWidth * section.width
    const high = top - section.top
    const low = bottom + section.bottom
    const middle = (high + low) / 2
    const half = (high - low) / 2
    // Lengths are radii, and neighbouring sections lie only 0.12 to 0.17 apart, so they overlap
    // well even with no wool.
    const length = section.length + section.perWool * wool
    // Three ellipsoids make one section, because a single one would be too pointed above and
    // below. This one ends at 0.25 + 0.78 = 1.03 halves above the middle, the next at 0.28 + 0.74
    // = 1.02 halves below it, so both just pass the wanted edges.
    ell('fleece', bone, {
      at: [0, middle + 0.25 * half, z],
      radii: [0.98 * width, 0.78 * half, length],
      blend,
    })
    ell('fleece', bone, {
      at: [0, middle - 0.28 * half, z],
      radii: [width, 0.74 * half, 0.96 * length],
      blend,
    })
    // Flattens the back: it tops out only 0.01 of the width above `high`, yet is 0.92 as wide as
    // the section.
    ell('fleece', bone, {
      at: [0, high - 0.45 * width, z],
      radii: [0.92 * width, 0.46 * width, 0.98 * length],
      blend,
    })
  }
  ell('fleece', 'chest', {
    at: [0, 0.43, 0.3],
    radii: [0.1 + 0.8 * wool, 0.13 + 0.6 * wool, 0.09 + wool],
    blend,
  })
  // Uses the untrimmed top and bottom. The belly's centre lies 0.55 halves below the middle and
  // its radius is 0.45, so it reaches exactly down to `bottom`.
  const half = (top - bottom) / 2
  ell('woolbelly', 'spine2', {
    at: [0, (top + bottom) / 2 - 0.55 * half, -0.06],
    radii: [0.82 * halfWidth, 0.45 * half, 0.3 + 0.3 * wool],
    blend,
  })
  bothSides(tools, (left) => {
    left.ell('fleece', 'pelvis', {
      at: [0.065, 0.5, -0.47],
      radii: [0.075 + 0.8 * wool, 0.13 + 0.4 * wool, 0.075 + 0.95 * wool],
      blend,
    })
  })
}

function neckWool(
  { ell, cone }: Sculptor,
  { neckBase, neckMid, occiput }: Joints,
  { horns }: SheepParams,
  { neck: wool, blend }: Depths,
  { neck: width }: Build,
): void {
  /** Horns need room: shares of the upper neck. */
  const behindHorns = horns ? 0.035 : 0
  // The two lower shapes have fixed centres and take only their tilt from the joints. The upper
  // two are placed between joints, so they also move with the neck.
  const lower = { axis: vSub(neckMid, neckBase), up: [0, 1, -0.6] } as const
  ell('woolneck', 'neck1', {
    at: [0, 0.58, 0.33],
    radii: [0.09 * width + wool, 0.11 + wool, 0.1 + 0.6 * wool],
    ...lower,
    blend,
  })
  ell('woolneck', 'neck1', {
    at: [0, 0.66, 0.39],
    radii: [0.07 * width + wool, 0.085 + wool, 0.078 + 0.32 * wool],
    ...lower,
    blend,
  })
  // Without horns this sits 0.44 of the way from neckMid to occiput, with horns 0.44 - 0.14 =
  // 0.30. The cone below starts 0.12 or 0.225 of the way down from the occiput, so both draw back
  // from the horns together.
  ell('woolneck', 'neck2', {
    at: vAdd(vLerp(neckMid, occiput, 0.44 - 4 * behindHorns), [0, -0.012, -0.016]),
    radii: [0.05 * width + 0.62 * wool, 0.05 + 0.36 * wool, 0.048 + 0.26 * wool],
    axis: vSub(occiput, neckMid),
    up: [0, 1, -0.4],
    blend: 0.8 * blend,
  })
  cone('woolneck', 'neck2', {
    from: vAdd(vLerp(occiput, neckMid, 0.12 + 3 * behindHorns), [0, -0.058, -0.012]),
    to: vAdd(vLerp(occiput, neckMid, 0.75), [0, -0.02, 0]),
    radii: [0.048 + 0.3 * wool, 0.058 * width + 0.6 * wool],
    blend: 0.6 * blend,
  })
}

function headWool(tools: Sculptor, { topknot, wool }: SheepParams, merino: boolean): void {
  const onHead = tools.within({ frame: HEAD })
  // Height grows with wool times topknot: a full topknot of 1 on 0.05 of wool is 0.0175 high. At
  // 0.05 or less no shape is added at all.
  if (topknot > 0.05) {
    onHead.ell('woolpoll', 'head', {
      at: [0, 0.03, -0.055 + 0.015 * topknot],
      radii: [0.032 + 0.018 * topknot, 0.01 + 0.15 * wool * topknot, 0.028 + 0.022 * topknot],
      blend: 0.02,
    })
  }
  if (!merino) return
  bothSides(onHead, ({ ell }) => {
    ell('woolcheek', 'head', {
      at: [0.036, -0.035, -0.05],
      radii: [0.03 + 0.25 * wool, 0.045, 0.045],
      blend: 0.025,
    })
  })
}

/** A merino's reaches farther down. */
function legWool(left: Sculptor, J: Joints, { legs: wool, blend }: Depths, merino: boolean): void {
  // Only left joints and bones are named here, because bothSides calls this with the left side's
  // tools.
  const { shoulderL: shoulder, elbowL: elbow, wristL: wrist, hipL: hip, kneeL: knee, hockL: hock } = J
  const front = left.within({ group: 'FL' })
  const hind = left.within({ group: 'HL' })
  front.ell('woolarm', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.008, 0, -0.01]),
    radii: [0.045 + 0.8 * wool, 0.1 + 0.5 * wool, 0.06 + 0.7 * wool],
    axis: vSub(elbow, shoulder),
    up: [0, 0, 1],
    blend,
  })
  // Ends at 0.28 of the way from elbow to wrist, or 0.75 on a merino, whose lower end also gains
  // less of the depth, 0.25 instead of 0.35. The hind cone follows the same pattern.
  front.cone('woolleg', 'radiusL', {
    from: vAdd(elbow, [0, 0.01, -0.01]),
    to: vLerp(elbow, wrist, merino ? 0.75 : 0.28),
    radii: [0.035 + 0.55 * wool, 0.024 + wool * (merino ? 0.25 : 0.35)],
    blend: 0.03,
  })
  hind.ell('woolthigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.5), [0.02, -0.01, -0.04]),
    radii: [0.05 + 0.8 * wool, 0.14 + 0.4 * wool, 0.1 + 0.8 * wool],
    axis: vSub(knee, hip),
    up: [0, 0, 1],
    blend,
  })
  hind.cone('woolleg', 'tibiaL', {
    from: vAdd(knee, [0, 0, -0.03]),
    to: vAdd(vLerp(knee, hock, merino ? 0.85 : 0.62), [0, 0, -0.012]),
    radii: [0.045 + 0.6 * wool, 0.026 + wool * (merino ? 0.3 : 0.35)],
    blend: 0.03,
  })
}

const TAIL_SEGMENTS = 6

function tailWool({ cone }: Sculptor, J: Joints, params: SheepParams): void {
  // Depth is capped at 0.04, so heavy wool doesn't turn the tail into a club. At the cap a long
  // tail gets 0.024 and a short one 0.048; `onTail` then takes away up to 30 percent toward the
  // tip.
  const wool = Math.min(params.wool, 0.04) * (hasLongTail(params) ? 0.6 : 1.2)
  const onTail = (share: number) => wool * (1 - 0.3 * share)
  for (let i = 0; i < TAIL_SEGMENTS; i++) {
    const [from, to] = [i / TAIL_SEGMENTS, (i + 1) / TAIL_SEGMENTS]
    cone('wooltail', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [0.03 + onTail(from), 0.03 * (1 - 0.35 * to) + onTail(to)],
      blend: i ? 0.012 : 0.022,
      thin: i >= 4,
    })
  }
}

/** Flat rings around the neck. */
function neckFolds(
  { ell }: Sculptor,
  { neckBase, occiput }: Joints,
  folds: number,
  { neck: wool }: Depths,
  { neck: width }: Build,
): void {
  if (folds <= 0.05) return
  for (let i = 0; i < 4; i++) {
    // Gives 0.15, 0.37, 0.59 and 0.81: the first two rings ride on neck1, the others on neck2.
    const along = 0.15 + 0.22 * i
    // Behind the head there is less wool: a ring as wide as the others would stand off like a collar.
    const depth = i < 3 ? wool : 0.62 * wool
    // Rings narrow toward the head. With width 1 and 0.05 of wool the first is 0.124 wide and the
    // last, with its reduced depth, 0.091, before the folds add their 0.012.
    const wide = (0.075 * width + depth) * (1.02 - 0.2 * along)
    ell('fold', along < 0.45 ? 'neck1' : 'neck2', {
      at: vAdd(vLerp(neckBase, occiput, 0.8 * along), [0, -0.01, 0.01]),
      radii: [wide + 0.012 * folds, 1.1 * wide + 0.012 * folds, 0.018 + 0.008 * folds],
      axis: vSub(occiput, neckBase),
      up: [0, 1, -0.5],
      blend: 0.03,
    })
  }
}
