import { type BufferGeometry, Color, InstancedMesh, type Material } from 'three'
import type { Point } from '#shared/world/geometry.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'

export interface Copy {
  at: Point
  /** Above the ground. */
  lift?: number
  /** About the vertical. */
  turn?: number
  /** Its width and height, each 1 when absent. */
  size?: readonly [width: number, height: number]
  tint?: string
}

export interface Layer {
  mesh: InstancedMesh
  /** Shows exactly these, or as many as there is room for. */
  show: (copies: readonly Copy[]) => void
}

/** Copies of one thing around the field. Only those that have changed go to the graphics card. */
export function createLayer(
  { keep, scene, at3, tmpO }: StageKit,
  geometry: BufferGeometry,
  material: Material,
  room: number,
): Layer {
  const mesh = new InstancedMesh(keep(geometry), material, room)
  const tint = new Color()
  // From the start, or the first tint would take another shader.
  for (let slot = 0; slot < room; slot++) mesh.setColorAt(slot, tint)
  const shown: string[] = []
  mesh.visible = false
  scene.add(mesh)

  function put(
    slot: number,
    { at, lift = 0, turn = 0, size: [width, height] = [1, 1], ...copy }: Copy,
  ): void {
    tmpO.position.copy(at3(at.x, at.y, lift))
    tmpO.rotation.set(0, turn, 0)
    tmpO.scale.set(width, height, width)
    tmpO.updateMatrix()
    mesh.setMatrixAt(slot, tmpO.matrix)
    mesh.setColorAt(slot, tint.set(copy.tint ?? '#ffffff'))
    mesh.instanceMatrix.addUpdateRange(slot * 16, 16)
    mesh.instanceColor!.addUpdateRange(slot * 3, 3)
    mesh.instanceMatrix.needsUpdate = mesh.instanceColor!.needsUpdate = true
  }
  return {
    mesh,
    show(copies) {
      mesh.count = Math.min(room, copies.length)
      mesh.visible = mesh.count > 0
      for (let slot = 0; slot < mesh.count; slot++) {
        const key = JSON.stringify(copies[slot])
        if (shown[slot] === key) continue
        shown[slot] = key
        put(slot, copies[slot])
      }
      if (mesh.count) mesh.computeBoundingSphere()
    },
  }
}
