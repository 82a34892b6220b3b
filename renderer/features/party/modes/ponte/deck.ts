import {
  BoxGeometry,
  type BufferGeometry,
  Color,
  CylinderGeometry,
  Euler,
  Float32BufferAttribute,
  Group,
  Matrix4,
  Mesh,
  Quaternion,
  SRGBColorSpace,
  Vector3,
} from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { lerp } from '#shared/numbers.ts'
import { BRIDGE_RULES, type BridgeLayout } from '#shared/party/levels/bridge.ts'
import { mulberry32 } from '#shared/random.ts'
import { clamp01 } from '../../core/motion.ts'
import type { BridgeMaterials } from './reveal.ts'

const UP = new Vector3(0, 1, 0)
const UNSCALED = new Vector3(1, 1, 1)
const POST_BROWN = new Color(0x7a5a40)
const UNTINTED = new Color(0xffffff)
const ROPE_Y = 0.86
const SIDES = [-1, 1]

const bridgeDeckRandom = (seed: number) => mulberry32(seed ^ 0x9e3779b9)

/** The point so far along the bridge and so far to its left, with the direction of the way there. */
export function bridgePointAt({ pts }: BridgeLayout, s: number, left = 0) {
  let at = 1
  while (at < pts.length - 1 && pts[at].s < s) at++
  const [from, to] = [pts[at - 1], pts[at]]
  const share = clamp01((s - from.s) / Math.max(1e-6, to.s - from.s))
  const length = Math.hypot(to.x - from.x, to.z - from.z) || 1
  const [tx, tz] = [(to.x - from.x) / length, (to.z - from.z) / length]
  return { x: lerp(from.x, to.x, share) - tz * left, z: lerp(from.z, to.z, share) + tx * left, tx, tz }
}
type PathPoint = ReturnType<typeof bridgePointAt>

function pieceMatrix(
  { x, z, tx, tz }: PathPoint,
  y: number,
  jitter = 0,
  tilt = 0,
  scale = UNSCALED,
): Matrix4 {
  const turn = new Euler(tilt, Math.atan2(tx, tz) + jitter, 0.6 * tilt, 'YXZ')
  return new Matrix4().compose(new Vector3(x, y, z), new Quaternion().setFromEuler(turn), scale)
}

/** A piece in its place, ready to be merged; `s` decides which torch shows it. */
function bakeBridgePlank(shape: BufferGeometry, matrix: Matrix4, s: number, color: Color): BufferGeometry {
  const piece = shape.toNonIndexed().applyMatrix4(matrix)
  const { count } = piece.attributes.position
  const colors = new Float32Array(3 * count)
  for (let vertex = 0; vertex < count; vertex++) color.toArray(colors, 3 * vertex)
  piece.setAttribute('aS', new Float32BufferAttribute(new Float32Array(count).fill(s), 1))
  return piece.setAttribute('color', new Float32BufferAttribute(colors, 3))
}

/** The same seed gives every player the same planks and stones. */
export function buildBridgeDeck(
  path: BridgeLayout,
  seed: number,
  materials: BridgeMaterials,
  shadows: boolean,
): Group {
  const random = bridgeDeckRandom(seed)
  const within = (low: number, high: number) => lerp(low, high, random())
  const tint = (hue: number, saturation: number, lightness: number) =>
    new Color().setHSL(hue, saturation, lightness, SRGBColorSpace)
  const plank = new BoxGeometry(BRIDGE_RULES.WIDTH + 0.1, 0.12, 0.3)
  const post = new CylinderGeometry(0.055, 0.07, 1.15, 7)
  const slab = new CylinderGeometry(0.46, 0.4, 0.42, 7)
  const cord = new CylinderGeometry(0.022, 0.022, 1, 5, 1, true)
  const pieces: Record<'wood' | 'stone' | 'rope', BufferGeometry[]> = { wood: [], stone: [], rope: [] }

  function layPlanks(from: number, to: number): void {
    for (let s = from + 0.18; s < to; s += 0.36) {
      const [y, jitter, tilt] = [-within(0.06, 0.08), within(-0.04, 0.04), within(-0.015, 0.015)]
      const brown = tint(within(0.075, 0.095), within(0.45, 0.6), within(0.45, 0.63))
      pieces.wood.push(bakeBridgePlank(plank, pieceMatrix(bridgePointAt(path, s), y, jitter, tilt), s, brown))
    }
  }

  function hangRope(from: Vector3, to: Vector3, s: number): void {
    const middle = from.clone().lerp(to, 0.5).addScaledVector(UP, -0.12)
    for (const end of [from, to]) {
      const along = end.clone().sub(middle)
      const size = new Vector3(1, along.length(), 1)
      const turn = new Quaternion().setFromUnitVectors(UP, along.normalize())
      const matrix = new Matrix4().compose(end.clone().lerp(middle, 0.5), turn, size)
      pieces.rope.push(bakeBridgePlank(cord, matrix, s, UNTINTED))
    }
  }

  function raiseRail(from: number, to: number, side: number): void {
    let before: Vector3 | undefined
    for (let s = from + 0.4; s < to - 0.2; s += 1.7) {
      const point = bridgePointAt(path, s, 0.82 * side)
      const top = new Vector3(point.x, ROPE_Y, point.z)
      pieces.wood.push(bakeBridgePlank(post, pieceMatrix(point, 0.36), s, POST_BROWN))
      if (before && before.distanceTo(top) <= 3) hangRope(before, top, s - 1.7 / 2)
      before = top
    }
  }

  function layStones(from: number, to: number): void {
    for (let s = from + 0.4; s < to; s += within(0.66, 0.76))
      for (const side of SIDES) {
        const point = bridgePointAt(path, s, side * within(0.35, 0.41))
        const size = new Vector3(within(0.92, 1.04), 1, within(0.92, 1.04))
        // Stones overlap: at one height their tops would flicker.
        const y = -within(0.21, 0.24)
        const matrix = pieceMatrix(point, y, within(0, 2 * Math.PI), within(-0.025, 0.025), size)
        const grey = tint(within(0.7, 0.78), within(0.06, 0.14), within(0.5, 0.66))
        pieces.stone.push(bakeBridgePlank(slab, matrix, s, grey))
      }
  }

  for (let from = path.pts[0].s, wooden = random() < 0.5; from < path.len; wooden = !wooden) {
    const to = Math.min(path.len, from + within(7, 14))
    if (wooden) {
      layPlanks(from, to)
      for (const side of SIDES) raiseRail(from, to, side)
    } else layStones(from, to)
    from = to
  }

  const deck = new Group()
  for (const kind of ['wood', 'stone', 'rope'] as const) {
    const mesh = new Mesh(mergeGeometries(pieces[kind]), materials[kind])
    mesh.castShadow = mesh.receiveShadow = shadows && kind !== 'rope'
    mesh.customDepthMaterial = materials.shadow
    mesh.frustumCulled = false
    mesh.renderOrder = 2
    deck.add(mesh)
  }
  return deck
}
