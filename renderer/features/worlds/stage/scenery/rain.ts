import { BufferAttribute, BufferGeometry, DynamicDrawUsage, LineBasicMaterial, LineSegments } from 'three'
import type { StageKit } from '../stage-kit.ts'

const DROPS = 700
const FALL_PER_S = 22
/** Beyond it, around the camera, a drop is brought back. */
const REACH = 26

/** Rain around the camera. Returns the function that turns it on and off. */
export function addRain({ scene, keep, camera, onFrame }: StageKit): (on: boolean) => void {
  const ends = new Float32Array(DROPS * 6)
  const geometry = keep(new BufferGeometry())
  const attribute = new BufferAttribute(ends, 3).setUsage(DynamicDrawUsage)
  geometry.setAttribute('position', attribute)
  const material = keep(
    new LineBasicMaterial({ color: '#b9d6f2', transparent: true, opacity: 0.55, depthWrite: false }),
  )
  const rain = new LineSegments(geometry, material)
  rain.visible = rain.frustumCulled = false
  scene.add(rain)

  function drop(at: number, y: number): void {
    const x = camera.position.x + 40 * (Math.random() - 0.5)
    const z = camera.position.z - 8 + 40 * (Math.random() - 0.5)
    ends.set([x, y, z, x + 0.05, y + 0.7, z], at * 6)
  }
  onFrame(({ dt }) => {
    if (!rain.visible) return
    for (let at = 0; at < DROPS; at++) {
      const from = at * 6
      ends[from + 1] -= FALL_PER_S * dt
      ends[from + 4] -= FALL_PER_S * dt
      const away = Math.max(
        Math.abs(ends[from] - camera.position.x),
        Math.abs(ends[from + 2] - camera.position.z),
      )
      if (ends[from + 1] < -0.5 || away > REACH) drop(at, 12 + 3 * Math.random())
    }
    attribute.needsUpdate = true
  })
  return (on) => {
    // At all heights, or the sky would begin empty.
    if (on && !rain.visible) for (let at = 0; at < DROPS; at++) drop(at, 15 * Math.random())
    rain.visible = on
  }
}
