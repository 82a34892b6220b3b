/*
 * Keeps a single ring that is laid around whichever piece is aimed at. `layAround` fits it to the
 * ground once, so it must be called again for another place; `show` and `hide` only change its
 * colour and visibility.
 */
import { DoubleSide, Mesh, MeshBasicMaterial, type Object3D, RingGeometry } from 'three'
import type { Disc } from '#shared/world/geometry.ts'
import { STAGE_SCALE, stageMapX, stageMapY } from '../space.ts'
import type { StageKit } from '../stage-kit.ts'

/** In map units, beyond the piece itself. */
const GAP = 3
const ABOVE_GROUND = 0.07

/** A pulsing ring around one piece, which follows the slopes. */
export function createAimRing({ keep, H, at3, onFrame }: StageKit, place: Object3D) {
  const shape = keep(new RingGeometry(1, 1.22, 48).rotateX(-Math.PI / 2))
  // Stays untouched, since `layAround` overwrites the shape; scaling the shape itself would add up
  // from call to call.
  const unit = shape.attributes.position.clone()
  const material = keep(
    new MeshBasicMaterial({ name: 'aim', transparent: true, side: DoubleSide, depthWrite: false }),
  )
  const ring = new Mesh(shape, material)
  // After the ground.
  ring.renderOrder = 2
  ring.visible = false
  place.add(ring)
  onFrame(({ t }) => void (material.opacity = 0.6 + 0.25 * Math.sin(6 * t)))

  return {
    hide: () => void (ring.visible = false),
    show(ok: boolean): void {
      material.color.set(ok ? '#7dff6a' : '#ff5a4a')
      ring.visible = true
    },
    layAround({ x, y, r }: Disc): void {
      ring.position.copy(at3(x, y))
      const radius = (r + GAP) * STAGE_SCALE
      const { position } = shape.attributes
      for (let at = 0; at < unit.count; at++) {
        const [dx, dz] = [unit.getX(at) * radius, unit.getZ(at) * radius]
        // The height is asked at the vertex's place on the map but stored relative to the ring:
        // ground at 1.2 under a ring at 1 gives 0.27.
        const ground = H({ x: stageMapX(ring.position.x + dx), y: stageMapY(ring.position.z + dz) })
        position.setXYZ(at, dx, ground - ring.position.y + ABOVE_GROUND, dz)
      }
      position.needsUpdate = true
      // Culling relies on this sphere, which does not follow changed vertices by itself.
      shape.computeBoundingSphere()
    },
  }
}
