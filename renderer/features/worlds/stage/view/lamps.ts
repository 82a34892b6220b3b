import { AdditiveBlending, type CanvasTexture, PointLight, type Scene, type Vector3 } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import { canvasTexture, type Stops, withStops } from '#core/graphics/textures.ts'

/** Adds its light to what lies behind it, and hides nothing. */
export const GLOWING = { transparent: true, depthWrite: false, blending: AdditiveBlending }

/** Colours by their way from the middle to the edge. */
export const paintGlow = (stops: Stops): CanvasTexture =>
  canvasTexture(64, 64, (pen) => {
    pen.fillStyle = withStops(pen.createRadialGradient(32, 32, 0, 32, 32, 32), stops)
    pen.fillRect(0, 0, 64, 64)
  })

export interface Dusk {
  t: number
  night: number
  /** What the camera follows. */
  target: Vector3
}

/** What a world must offer to have lamps: every kit does. */
interface LampKit {
  scene: Scene
  prof: GraphicsProfile
  onFrame: (callback: (frame: Dusk) => void) => void
}

interface LampLight {
  color: string
  range: number
  decay: number
  intensity: readonly [day: number, night: number]
  flicker: number
}

/** Between two searches for the lamps that are nearest. */
const LIGHTS_EVERY_S = 0.5

/** The few real lights go to the lamps around the pet. */
export function lightNearest({ scene, prof, onFrame }: LampKit, lamps: readonly Vector3[], look: LampLight) {
  const lights = lamps
    .slice(0, prof.torchLights)
    .map(() => new PointLight(look.color, 0, look.range, look.decay))
  if (!lights.length) return
  scene.add(...lights)
  const [day, dark] = look.intensity
  const nearest = [...lamps]
  let placed = -Infinity
  onFrame(({ t, night, target }) => {
    if (t - placed >= LIGHTS_EVERY_S) {
      placed = t
      nearest.sort((a, b) => a.distanceToSquared(target) - b.distanceToSquared(target))
      lights.forEach((light, at) => light.position.copy(nearest[at]))
    }
    lights.forEach((light, at) => {
      light.intensity = (day + (dark - day) * night) * (1 - look.flicker * (1 - Math.sin(13 * t + at)))
    })
  })
}
