import { PerspectiveCamera, Scene } from 'three'
import { createSurface } from '#core/graphics/surface.ts'
import { Particles } from '#features/party/core/effects/particles.ts'
import { mulberry32 } from '#shared/random.ts'

/** The most of a dark picture that a burst so many metres before the camera ever lights up, from 0 to 1. */
export function litBySparks(metres: number): number {
  Math.random = mulberry32(1)
  // What an earlier test has left on the page would leave out the pictures.
  Reflect.deleteProperty(globalThis, 'rig')
  const surface = createSurface({ canvas: document.createElement('canvas'), pixelRatio: () => 1 })
  const camera = new PerspectiveCamera(70)
  surface.resize(80, 50, camera)
  const sparks = new Particles(30, { soft: 0.1, additive: true })
  sparks.setViewport(50)
  sparks.burst({ x: 0, y: 0, z: -metres }, 30, 3, { color: '#fff', size: 0.32, grow: 0.3, life: 0.45 })
  const scene = new Scene().add(sparks.points)
  const gl = surface.renderer.getContext()
  const seen = new Uint8Array(4 * 80 * 50)
  let most = 0
  for (let frame = 0; frame < 8; frame++) {
    sparks.update(0.05)
    surface.draw(scene, camera)
    gl.readPixels(0, 0, 80, 50, gl.RGBA, gl.UNSIGNED_BYTE, seen)
    most = Math.max(most, seen.filter((value, at) => at % 4 === 0 && value > 100).length)
  }
  surface.dispose()
  return most / (80 * 50)
}
