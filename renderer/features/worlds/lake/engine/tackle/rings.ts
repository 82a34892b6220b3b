import { Mesh, MeshBasicMaterial, RingGeometry } from 'three'
import { fromWorldX, fromWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'

export interface Ring {
  size: number
  /** In seconds. */
  life?: number
  /** Of the surface; without it, that of the place. */
  height?: number
  color?: string
}

/** Draws a ring that widens on the water, in world units. */
export type Ripple = (x: number, z: number, ring: Ring) => void

export const FOAM = '#f0fbff'
export const EMBER = '#ffd27a'

const RINGS = 20

/** When all are on the water, the oldest gives way to the next. */
export function createRings({ scene, keep, shared, surfaceAt, onFrame }: LakeKit): Ripple {
  const shape = keep(new RingGeometry(0.85, 1, 32).rotateX(-Math.PI / 2))
  const rings = Array.from({ length: RINGS }, () => {
    const paint = keep(new MeshBasicMaterial({ name: 'ring', transparent: true, depthWrite: false }))
    const mesh = new Mesh(shape, paint)
    mesh.renderOrder = 3
    mesh.visible = false
    return { mesh, paint, born: 0, life: 1, size: 1 }
  })
  scene.add(...rings.map(({ mesh }) => mesh))
  let next = 0

  onFrame(({ t }) => {
    for (const { mesh, paint, born, life, size } of rings) {
      if (!mesh.visible) continue
      const age = (t - born) / life
      mesh.visible = age < 1
      mesh.scale.setScalar(size * (0.2 + 1.2 * age))
      paint.opacity = 0.7 * (1 - age)
    }
  })

  return (x, z, { size, life = 1.4, height, color = FOAM }) => {
    const ring = rings[next]
    next = (next + 1) % RINGS
    Object.assign(ring, { born: shared.time.value, life, size })
    const surface = height ?? surfaceAt({ x: fromWorldX(x), y: fromWorldZ(z) }).y
    ring.mesh.position.set(x, surface + 0.04, z)
    ring.mesh.visible = true
    ring.paint.color.set(color)
  }
}
