/*
 * Makes the geometry of boulders, cliff, volcano and tower from simple solids whose corners are
 * shifted by sine waves. The waves depend on a corner's position, so corners that coincide move
 * together and no cracks open between faces. Colours are painted into the geometry; only the cliff
 * takes random draws.
 */
import { type BufferGeometry, CylinderGeometry, IcosahedronGeometry, Vector3 } from 'three'
import type { CornerRect } from '#shared/world/geometry.ts'
import type { BiomeId } from '#shared/world/lake/biomes.ts'
import { mergeShapes, paintGradient, tintTopFaces } from '../../../stage/shapes/shape-builder.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import { snowCap } from '../snow-cap.ts'

/** Moves the corners of a shape, which gets flat faces. */
function reshape(shape: BufferGeometry, move: (corner: Vector3) => void): BufferGeometry {
  // The position is changed in place without being flagged for upload, so this has to happen
  // before the shape is first drawn.
  const { position } = shape.attributes
  const corner = new Vector3()
  for (let at = 0; at < position.count; at++) {
    move(corner.fromBufferAttribute(position, at))
    position.setXYZ(at, corner.x, corner.y, corner.z)
  }
  shape.computeVertexNormals()
  return shape
}

const ROCK_COLORS: Partial<Record<BiomeId, string>> = { lava: '#3a3432', neve: '#aeb8c4' }

export function boulder(biome: BiomeId): BufferGeometry {
  const ball = paintGradient(new IcosahedronGeometry(1, 1), ROCK_COLORS[biome] ?? '#8c877c', 0.35, -1, 1)
  const rock = reshape(ball, (corner) =>
    corner.multiplyScalar(0.85 + 0.12 * Math.sin(5 * corner.x + 3 * corner.z)),
  )
  return biome === 'neve' ? snowCap(rock, 0.6) : rock
}

/** The waterfall comes down through the gap in its middle. */
export function cliff(r: () => number, { x0, x1, y0, y1 }: CornerRect): BufferGeometry {
  const boulders: BufferGeometry[] = []
  for (let slot = 0; slot < 9; slot++) {
    // Leaves the gap and takes no draws. With x0 100 and x1 276 the slots are 20 apart, so the
    // boulders beside the gap stand at 168 and 208.
    if (slot === 4) continue
    const along = slot / 8
    const x = x0 + 8 + (x1 - x0 - 16) * along
    const y = (y0 + y1) / 2 - 6 + 18 * (r() - 0.5)
    const wide = 1.9 + 0.9 * r()
    // The ends lose 0.6 of height and those beside the gap only 0.15, so the cliff tends to rise
    // toward the waterfall.
    const high = 2.2 + 1.6 * r() - 1.2 * Math.abs(along - 0.5)
    const deep = 2.1 + 0.6 * r()
    const rock = reshape(new IcosahedronGeometry(1, 1), (corner) =>
      corner.multiplyScalar(
        0.82 + 0.1 * Math.sin(4.1 * corner.x + slot) + 0.08 * Math.cos(3.3 * corner.z + 2 * corner.y),
      ),
    )
      .scale(wide, high, deep)
      .rotateY(3 * r())
      .translate(toWorldX(x), 1.2 + 0.35 * high, toWorldZ(y))
    boulders.push(paintGradient(rock, slot % 3 ? '#827c70' : '#6f6a60', 0.4, -1, 4.5))
  }
  const merged = mergeShapes(boulders)
  merged.computeVertexNormals()
  return tintTopFaces(merged, '#6b8f4d', 0.55, 1)
}

export function volcano(halfX: number): BufferGeometry {
  const cone = new CylinderGeometry(0.32 * halfX, 1.15 * halfX, 20, 24, 6, true).translate(0, 10, 0)
  return reshape(paintGradient(cone, '#3a302c', 0.3, 0, 20), (corner) => {
    // Seven ridges that twist with height. The number has to be whole, or they would not meet
    // where the angle jumps from π to -π.
    const ridge = 1 + 0.07 * Math.sin(7 * Math.atan2(corner.z, corner.x) + 0.4 * corner.y)
    corner.multiply(new Vector3(ridge, 1, ridge))
  })
}

/** Its top has fallen off in jagged teeth. */
export function brokenTower(halfX: number): BufferGeometry {
  const tower = new CylinderGeometry(0.9 * halfX, halfX, 7, 12, 3)
  return reshape(paintGradient(tower, '#6a7064', 0.35, 0, 7), (corner) => {
    // Only the top ring, at 3.5, is above 3. With 12 corners around, they drop by 1.6, 3.2, 1.6
    // and 0 in turn, which leaves three teeth.
    if (corner.y > 3) corner.y -= 1.6 * (Math.sin(3 * Math.atan2(corner.z, corner.x)) + 1)
  })
}
