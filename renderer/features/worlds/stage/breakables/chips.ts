/*
 * Draws all chips as one instanced mesh with a fixed number of slots. A burst fills the next slots
 * in turn, and each frame moves the living chips and writes the matrices. The mesh's visibility
 * also tells whether there is work: a burst turns it on, and the frame after the last chip has
 * died leaves it off.
 */
import { BoxGeometry, Color, InstancedMesh, MeshLambertMaterial, type Object3D, Vector3 } from 'three'
import { stageMapX, stageMapY } from '../space.ts'
import type { StageKit } from '../stage-kit.ts'

/** Throws chips of these colours up from a place. */
export type Burst = (from: Vector3, colors: readonly string[], count: number) => void

const GRAVITY = 11
/** Half of a chip. */
const ABOVE_GROUND = 0.05

/** So many chips at most, which fly off, bounce once or twice and vanish. The oldest make way for new ones. */
export function createChips(kit: StageKit, place: Object3D, most: number): Burst {
  const { keep, H, tmpO, onFrame } = kit
  const mesh = new InstancedMesh(
    keep(new BoxGeometry(0.11, 0.11, 0.11)),
    keep(new MeshLambertMaterial({ name: 'chips' })),
    most,
  )
  const color = new Color()
  // The first call creates the colour attribute, which a burst later relies on.
  for (let slot = 0; slot < most; slot++) mesh.setColorAt(slot, color)
  // Chips fly far from where the mesh stands, so culling by its bounds could drop them.
  mesh.visible = mesh.frustumCulled = false
  place.add(mesh)
  const chips = Array.from({ length: most }, () => ({
    life: 0,
    at: new Vector3(),
    speed: new Vector3(),
    spin: 0,
  }))
  let next = 0

  onFrame(({ dt }) => {
    if (!mesh.visible) return
    // Any living chip turns it on again. Dead ones still get a matrix of size 0 below, so the next
    // burst doesn't bring them back.
    mesh.visible = false
    chips.forEach((chip, slot) => {
      const { at, speed } = chip
      chip.life -= dt
      if (chip.life > 0) {
        mesh.visible = true
        speed.y -= GRAVITY * dt
        at.addScaledVector(speed, dt)
        const floor = H({ x: stageMapX(at.x), y: stageMapY(at.z) }) + ABOVE_GROUND
        if (at.y < floor) {
          at.y = floor
          // Sideways 35% of the speed is left, upwards 14%: a fall at 5 bounces up at 0.7.
          speed.multiplyScalar(0.35)
          speed.y = Math.abs(speed.y) * 0.4
        }
      }
      tmpO.position.copy(at)
      tmpO.rotation.set(chip.spin * chip.life, 0.7 * chip.spin * chip.life, 0)
      // Full size until 0.4 s are left, then shrinking evenly: half at 0.2 s.
      tmpO.scale.setScalar(Math.min(1, 2.5 * Math.max(0, chip.life)))
      tmpO.updateMatrix()
      mesh.setMatrixAt(slot, tmpO.matrix)
    })
    mesh.instanceMatrix.needsUpdate = true
  })

  return (from, colors, count) => {
    for (let n = 0; n < count; n++) {
      const angle = 2 * Math.PI * Math.random()
      const outward = 1.2 + 2.2 * Math.random()
      const chip = chips[next]
      chip.at.copy(from)
      chip.speed.set(outward * Math.cos(angle), 2.4 + 2.6 * Math.random(), outward * Math.sin(angle))
      chip.life = 0.7 + 0.5 * Math.random()
      chip.spin = 10 * Math.random()
      mesh.setColorAt(next, color.set(colors[n % colors.length]))
      // Wraps around, so a burst of more than `most` overwrites its own first chips.
      next = (next + 1) % most
    }
    mesh.instanceColor!.needsUpdate = true
    mesh.visible = true
  }
}
