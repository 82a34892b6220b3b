import { Color, DirectionalLight, type Fog, HemisphereLight, Vector3 } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import { FAR_SKY, lightSky, MOON_FROM, SKY_DAY, SUN_FROM } from './palette.ts'
import { driftClouds, makeClouds, makeMoon, makeSky, makeStars } from './sky.ts'

const SUN_DISTANCE = 90
const MOON_DISTANCE = 560

/** Around the pet, in world units. */
const SHADOW_REACH = 36

/** `shadows` is the side of its shadow map, or 0. */
export function makeSun(shadows: number): DirectionalLight {
  const sun = new DirectionalLight()
  sun.castShadow = shadows > 0
  sun.shadow.mapSize.set(shadows, shadows)
  Object.assign(sun.shadow, { bias: -0.0006, normalBias: 0.04 })
  const [left, right] = [-SHADOW_REACH, SHADOW_REACH]
  Object.assign(sun.shadow.camera, { left, right, bottom: left, top: right, near: 10, far: 170 })
  return sun
}

const CLOUDS = {
  count: 16,
  opacity: 0.95,
  puff: [3.2, 3.2],
  step: 4,
  flat: 0.58,
  heap: 1.8,
  x: [-220, 440],
  y: [52, 22],
  z: [-190, 300],
} as const

/** Sun, moon, stars and clouds, and their light. */
export function makeHeavens(
  keep: Surface['keep'],
  r: () => number,
  prof: GraphicsProfile,
  nightU: { value: number },
  fog: Fog,
) {
  const hemisphere = new HemisphereLight(SKY_DAY.hemiSky, SKY_DAY.hemiGround, SKY_DAY.hemiI)
  const sun = makeSun(prof.shadows)
  const sky = { top: new Color(SKY_DAY.top), horizon: new Color(SKY_DAY.horizon) }
  const light = SUN_FROM.clone()
  const dome = makeSky(keep, FAR_SKY, { ...sky, fog: fog.color, sun: light }, nightU)
  const stars = makeStars(keep, r, { count: 700, radius: 640, from: 0.08, to: 0.98, size: 1.7 })
  const moon = makeMoon(keep, 14, '#f6f2e2')
  const clouds = prof.clouds ? makeClouds(keep, r, CLOUDS) : []

  return {
    sun,
    objects: [hemisphere, sun, sun.target, dome, stars, moon, ...clouds],
    /** Puts them around the camera, in the light of this moment. */
    turn(night: number, eye: Vector3, target: Vector3): void {
      lightSky({ sky, fog, hemisphere, sun }, night)
      stars.material.opacity = moon.material.opacity = night
      light.lerpVectors(SUN_FROM, MOON_FROM, night).normalize()
      // So that the shadows follow the pet.
      sun.position.copy(target).addScaledVector(light, SUN_DISTANCE)
      sun.target.position.copy(target)
      dome.position.copy(eye)
      stars.position.copy(eye)
      moon.position.copy(eye).addScaledVector(MOON_FROM, MOON_DISTANCE)
      moon.lookAt(eye)
    },
    drift: (dt: number, target: Vector3) => driftClouds(clouds, dt, target.x, 0.72, 240),
  }
}

export type Heavens = ReturnType<typeof makeHeavens>
