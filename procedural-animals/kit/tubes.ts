import { fillVec4, MATERIAL } from '../core/coat-kit.ts'
import type { Side } from '../core/rig/eye-frame.ts'
import type { RigRecord } from '../core/rig/rig.ts'
import { TAU } from '../core/scalar.ts'
import type { ExtraSurfaces } from '../core/species.ts'
import { mirrorX, vAdd, vCross, vLength, vNormalize, vScale, type Rgb, type Vec3 } from '../core/vec.ts'

/** A point of something that grows out of the skin and bears no fur, such as a claw. */
export interface HornVertex {
  point: Vec3
  normal: Vec3
  /** Along its length. */
  along: Vec3
  colour: Rgb
  /** Its number in the rig: it moves with this bone alone. */
  bone: number
  /** Metres: a whisker's, which isn't drawn where it is thinner than a pixel. */
  radius?: number
}

/** Triangles in groups of three, counter-clockwise seen from outside. `gloss` holds for all of it. */
export function hornSurfaces(
  vertices: readonly HornVertex[],
  triangles: readonly number[],
  gloss: number,
): ExtraSurfaces {
  const nV = vertices.length
  const spread = (pick: (vertex: HornVertex) => readonly number[]) =>
    Float32Array.from(vertices.flatMap(pick))
  return {
    nV,
    pos: spread(({ point }) => point),
    nrm: spread(({ normal }) => normal),
    comb: spread(({ along }) => along),
    tint: spread(({ colour, radius }) => [...colour, radius ? MATERIAL.WHISKER : MATERIAL.KERATIN]),
    index: Uint32Array.from(triangles),
    skinIndex: Uint16Array.from(vertices.flatMap(({ bone }) => [bone, 0, 0, 0])),
    skinWeight: fillVec4(nV, [1, 0, 0, 0]),
    pattern: new Float32Array(nV).fill(1),
    mark: new Float32Array(nV).fill(1),
    furLen: new Float32Array(nV),
    patternColor: new Float32Array(4 * nV),
    surf: spread(({ radius = 0 }) => [gloss, radius, 0, 0]),
  }
}

interface Whisker {
  /** From root to tip, with the direction of growth. */
  path: readonly { at: Vec3; along: Vec3 }[]
  /** Metres. */
  radii: readonly [root: number, tip: number]
  colour: Rgb
  bone: number
}

const SIDES = 3

/** Adds a three-sided tube, open at both ends. */
export function addWhisker(
  vertices: HornVertex[],
  triangles: number[],
  { path, radii: [root, tip], colour, bone }: Whisker,
): void {
  const first = vertices.length
  const last = path.length - 1
  for (const [ring, { at, along }] of path.entries()) {
    const level = vCross(along, [0, 1, 0])
    const across = vNormalize(vLength(level) < 1e-4 ? vCross(along, [1, 0, 0]) : level)
    const third = vCross(along, across)
    const radius = root + ((tip - root) * ring) / last
    for (let side = 0; side < SIDES; side++) {
      const angle = (TAU * side) / SIDES
      const normal = vAdd(vScale(across, Math.cos(angle)), vScale(third, Math.sin(angle)))
      vertices.push({ point: vAdd(at, vScale(normal, radius)), normal, along, colour, bone, radius })
      if (ring === last) continue
      const here = first + SIDES * ring + side
      const next = first + SIDES * ring + ((side + 1) % SIDES)
      triangles.push(here, next, here + SIDES, next, next + SIDES, here + SIDES)
    }
  }
}

/** A whisker's bend: it grows along a direction and sags by the square of its length's share. */
export interface WhiskerCurve {
  root: Vec3
  along: Vec3
  /** At the tip, as a share of the length. */
  sag: Vec3
  /** Metres. */
  length: number
}

export const whiskerPoint = ({ root, along, sag, length }: WhiskerCurve, share: number): Vec3 =>
  vAdd(root, vScale(vAdd(vScale(along, share), vScale(sag, share * share)), length))

const whiskerPath = (curve: WhiskerCurve, segments: number): Whisker['path'] =>
  Array.from({ length: segments + 1 }, (_, i) => ({
    at: whiskerPoint(curve, i / segments),
    along: vNormalize(vAdd(curve.along, vScale(curve.sag, (2 * i) / segments))),
  }))

interface Whiskers extends Pick<Whisker, 'radii'> {
  segments: number
  gloss: number
  /** A side's whiskers, told as if it were the left. */
  of: (side: Side) => readonly { curve: WhiskerCurve; colour: Rgb }[]
}

/** Whiskers on both sides, which the bones `whiskerL` and `whiskerR` move. */
export function whiskerSurfaces(
  { BONE }: RigRecord,
  { segments, radii, gloss, of }: Whiskers,
): ExtraSurfaces {
  const vertices: HornVertex[] = []
  const triangles: number[] = []
  for (const side of [1, -1] as const) {
    const sided = side === 1 ? (point: Vec3) => point : mirrorX
    const { index: bone } = BONE[side === 1 ? 'whiskerL' : 'whiskerR']
    for (const { curve, colour } of of(side)) {
      const { root, along, sag, length } = curve
      const path = whiskerPath({ root: sided(root), along: sided(along), sag: sided(sag), length }, segments)
      addWhisker(vertices, triangles, { path, radii, colour, bone })
    }
  }
  return hornSurfaces(vertices, triangles, gloss)
}
