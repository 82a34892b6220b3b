/*
 * Builds the mane from soft ellipsoids on the signed-distance model and tells which way its hair
 * lies. The large masses go in first; locks are then rooted on them along random rays from inside
 * the neck, laid along the flow and tied to the bone of the nearest mass. The coat combs its fur
 * by the same flow, so sculpted locks and hair agree. The coat's seed fixes the random draws, so
 * an added draw changes the locks after it.
 */
import { mulberry32, type Random } from '../../core/noise.ts'
import { dist, evalList, type Primitive, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp } from '../../core/scalar.ts'
import { vAdd, vCross, vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { signed } from '../../kit/dice.ts'
import { lastClear } from '../../kit/last-clear.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { onHead } from './head.ts'
import type { LionParams } from './variation.ts'

/** Large soft masses around neck and head, with locks on those of the neck. */
export function mane(model: SdfModel, tools: Sculptor, { mane: full, coatSeed }: LionParams): void {
  if (full <= 0) return
  masses(tools, full)
  // Taken before the first lock is added, so locks root on the masses and not on one another.
  const body = model.prims.filter(({ tag }) => tag === 'mane')
  const random = mulberry32(4127 + coatSeed)
  // A fullness of 0.5 asks for 24 locks and 1 for 34; addTuft may leave some out.
  const tufts = Math.round(14 + 20 * full)
  for (let i = 0; i < tufts; i++) addTuft(tools, body, full, random)
}

/**
 * The radii have a fixed part, so even a sparse mane has bulk: the first mass measures a little
 * over 0.17 across its radius at the least, and 0.28 at fullness 1.
 */
function masses(tools: Sculptor, full: number): void {
  const { ell } = tools
  ell('mane', 'neck1', {
    at: [0, 0.87, 0.53],
    radii: [0.17 + 0.11 * full, 0.2 + 0.1 * full, 0.18 + 0.07 * full],
    axis: [0, 0.55, 1],
    blend: 0.13,
  })
  ell('mane', 'neck2', {
    at: [0, 1 + 0.07 * full, 0.63],
    radii: [0.11 + 0.08 * full, 0.08 + 0.07 * full, 0.17 + 0.05 * full],
    axis: [0, 0.3, 1],
    blend: 0.12,
  })
  ell('mane', 'chest', {
    at: [0, 0.96 + 0.025 * full, 0.38],
    radii: [0.13 + 0.08 * full, 0.075 + 0.035 * full, 0.16 + 0.08 * full],
    axis: [0, 0.2, 1],
    blend: 0.13,
  })
  // Throat and chest.
  ell('mane', 'neck1', {
    at: [0, 0.7 - 0.02 * full, 0.585],
    radii: [0.13 + 0.045 * full, 0.13 + 0.06 * full, 0.1 + 0.05 * full],
    axis: [0, 0.8, 0.35],
    blend: 0.09,
  })
  ell('mane', 'chest', {
    at: [0, 0.63 - 0.03 * full, 0.49],
    radii: [0.1 + 0.035 * full, 0.1 + 0.05 * full, 0.075 + 0.03 * full],
    blend: 0.08,
  })
  // Around the back of the skull.
  bothSides(tools, (left) => {
    left.ell('mane', 'head', {
      at: onHead(0.09, -0.06, -0.175),
      radii: [0.05 + 0.055 * full, 0.1 + 0.07 * full, 0.065 + 0.04 * full],
      axis: [0.25, 0, 1],
      blend: 0.09,
    })
  })
  ell('mane', 'head', {
    at: onHead(0, 0.08 + 0.03 * full, -0.215),
    radii: [0.09 + 0.05 * full, 0.05 + 0.05 * full, 0.07 + 0.04 * full],
    blend: 0.09,
  })
  ell('mane', 'head', {
    at: onHead(0, -0.14 - 0.03 * full, -0.08),
    radii: [0.08 + 0.045 * full, 0.05 + 0.05 * full, 0.08],
    blend: 0.07,
  })
}

const WITHERS: Vec3 = [0, 0.92, 0.36]
const NAPE = onHead(0, 0, -0.07)
const FACE = onHead(0, -0.03, 0.02)

/** Where the mane's hair lies: back and down over the neck, and outward around the face. Before it is laid onto the skin. */
export function maneFlow(point: Vec3): Vec3 {
  // 0 up to z 0.62 and 1 from 0.72 on; at 0.67 the two directions mix evenly. The mix isn't of
  // unit length, so callers normalise what they make of it.
  const aroundFace = clamp((point[2] - 0.62) / 0.1, 0, 1)
  const outward = vNormalize(vAdd(vNormalize(vSub(point, FACE)), [0, -0.3, -0.4]))
  return vLerp(vNormalize([0, -0.9, -0.55]), outward, aroundFace)
}

/** A flat lock that lies along the hair, at a random place of the mane's surface. */
function addTuft(tools: Sculptor, body: readonly Primitive[], full: number, random: Random): void {
  const share = 0.62 * random() ** 0.8
  const angle = signed(random) * 0.9 * Math.PI
  const from = vLerp(WITHERS, NAPE, share)
  // Angle 0 points straight up. The ray leans forward for shares above 0.4 and backward below.
  const outward = vNormalize([Math.sin(angle), Math.cos(angle), 0.25 * (share - 0.4)])
  const at = (distance: number) => vAdd(from, vScale(outward, distance))
  // The distance is negative inside the masses, so the end of that stretch lies about at their
  // surface.
  const root = at(lastClear(0, 0.8, 22, (distance) => evalList(body, ...at(distance)) < 0))
  const normal = surfaceNormal(body, root)
  const flow = maneFlow(root)
  const onSkin = vSub(flow, vScale(normal, vDot(flow, normal)))
  // Hair that stands straight off the surface leaves no direction along it to normalise.
  if (vLength(onSkin) < 0.001) return
  const along = vNormalize(onSkin)
  const width = (0.022 + 0.016 * random()) * (0.75 + 0.45 * full)
  const length = width * (1.8 + 0.9 * random())
  const { bone } = body.reduce((nearest, other) =>
    dist(other, ...root) < dist(nearest, ...root) ? other : nearest,
  )
  // The ruff around the face stays smooth.
  if (bone === 'head') return
  // Moved ahead by 0.4 lengths, the lock reaches from 0.6 behind its root to 1.4 ahead of it.
  tools.orientedEll('mane', bone, {
    at: [vScale(normal, -0.05 * width), vScale(along, 0.4 * length)].reduce(vAdd, root),
    along,
    across: vNormalize(vCross(along, normal)),
    radii: [width, length, 0.48 * width],
    blend: 0.03,
  })
}

function surfaceNormal(body: readonly Primitive[], [x, y, z]: Vec3): Vec3 {
  // The differences needn't be divided by the step, since normalising drops a common factor.
  const step = 0.002
  const here = evalList(body, x, y, z)
  return vNormalize([
    evalList(body, x + step, y, z) - here,
    evalList(body, x, y + step, z) - here,
    evalList(body, x, y, z + step) - here,
  ])
}
