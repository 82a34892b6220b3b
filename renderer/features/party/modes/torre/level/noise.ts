import type { BufferGeometry } from 'three'
import { lerp } from '#shared/numbers.ts'
import { smoothstep01 } from '../../../core/motion.ts'

function lattice(x: number, y: number, z: number): number {
  const wild = Math.sin(127.1 * x + 311.7 * y + 74.7 * z) * 43758.5453
  return wild - Math.floor(wild)
}

function alongX(x: number, y: number, z: number): number {
  const left = Math.floor(x)
  return lerp(lattice(left, y, z), lattice(left + 1, y, z), smoothstep01(x - left))
}

function alongXY(x: number, y: number, z: number): number {
  const low = Math.floor(y)
  return lerp(alongX(x, low, z), alongX(x, low + 1, z), smoothstep01(y - low))
}

/** Smooth, from 0 to 1, and the same on every screen. */
export function partyValueNoise(x: number, y: number, z: number): number {
  const near = Math.floor(z)
  return lerp(alongXY(x, y, near), alongXY(x, y, near + 1), smoothstep01(z - near))
}

/** Moves each vertex away from the middle by a factor; with `keepsHeight` only sideways. */
export function swell(
  geometry: BufferGeometry,
  factorAt: (x: number, y: number, z: number) => number,
  keepsHeight: boolean,
): BufferGeometry {
  const { position } = geometry.attributes
  for (let at = 0; at < position.count; at++) {
    const [x, y, z] = [position.getX(at), position.getY(at), position.getZ(at)]
    const factor = factorAt(x, y, z)
    position.setXYZ(at, x * factor, keepsHeight ? y : y * factor, z * factor)
  }
  geometry.computeVertexNormals()
  return geometry
}

/** An outline that changes with the height. */
export function wobbleColumn(geometry: BufferGeometry, amount: number, seed: number): BufferGeometry {
  const factorAt = (x: number, y: number, z: number) => {
    const angle = Math.atan2(z, x)
    return 1 + (partyValueNoise(1.7 * Math.cos(angle) + seed, 1.5 * y, 1.7 * Math.sin(angle)) - 0.5) * amount
  }
  return swell(geometry, factorAt, true)
}

/** A lumpy rock or puff. */
export const wobbleBlob = (geometry: BufferGeometry, amount: number, seed: number): BufferGeometry =>
  swell(geometry, (x, y, z) => 1 + (partyValueNoise(2.3 * x + seed, 2.3 * y, 2.3 * z) - 0.5) * amount, false)
