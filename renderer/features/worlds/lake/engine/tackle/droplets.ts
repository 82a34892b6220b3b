import { BufferGeometry, Float32BufferAttribute, Points, PointsMaterial, type Vector3Like } from 'three'
import type { LakeKit } from '../lake-kit.ts'

const DROPLETS = 40
const LIFE_S = 1.2
const GRAVITY = 9.8

/** Throws water up. A new burst takes the droplets of the last. */
export type Splash = (at: Vector3Like, big: boolean) => void

export function createDroplets({ scene, keep, shared, onFrame }: LakeKit): Splash {
  const shape = keep(new BufferGeometry())
  const places = new Float32BufferAttribute(new Float32Array(DROPLETS * 3), 3)
  shape.setAttribute('position', places)
  const paint = keep(
    new PointsMaterial({
      name: 'droplets',
      color: '#e0f7ff',
      size: 0.12,
      transparent: true,
      depthWrite: false,
    }),
  )
  const droplets = new Points(shape, paint)
  droplets.frustumCulled = false
  // After the water, which would cover them.
  droplets.renderOrder = 3
  droplets.visible = false
  scene.add(droplets)
  const speeds = Array.from({ length: DROPLETS }, () => ({ x: 0, y: 0, z: 0 }))
  let thrown = 0
  let floor = 0

  onFrame(({ t, dt }) => {
    if (!droplets.visible) return
    const age = (t - thrown) / LIFE_S
    droplets.visible = age < 1
    paint.opacity = 1 - age
    speeds.forEach((speed, at) => {
      speed.y -= GRAVITY * dt
      places.setXYZ(
        at,
        places.getX(at) + speed.x * dt,
        Math.max(floor, places.getY(at) + speed.y * dt),
        places.getZ(at) + speed.z * dt,
      )
    })
    places.needsUpdate = true
  })

  return ({ x, y, z }, big) => {
    thrown = shared.time.value
    floor = y - 0.1
    droplets.visible = true
    speeds.forEach((speed, at) => {
      const angle = 2 * Math.PI * Math.random()
      const out = (big ? 1.8 : 1) * (0.4 + 1.2 * Math.random())
      speed.x = Math.cos(angle) * out
      speed.y = (big ? 3.5 : 2.2) * (0.6 + Math.random())
      speed.z = Math.sin(angle) * out
      places.setXYZ(at, x, y + 0.05, z)
    })
  }
}
