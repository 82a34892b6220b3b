import { Color, type Fog, HemisphereLight, Vector3 } from 'three'
import { makeSun } from '../../../stage/view/heavens.ts'
import { driftClouds, makeClouds, makeMoon, makeSky, makeStars } from '../../../stage/view/sky.ts'
import type { LakeFrame, LakeKit } from '../lake-kit.ts'
import { lightValley } from './atmosphere.ts'

const SUN_FROM = new Vector3(-0.55, 0.62, 0.55).normalize()
const MOON_FROM = new Vector3(0.45, 0.5, -0.75).normalize()
const SUN_DISTANCE = 80
const MOON_DISTANCE = 500

const SKY = {
  radius: 600,
  rise: 0.55,
  haze: 0.14,
  glow: [1, 0.85, 0.55],
  halo: [18, 0.5],
  disc: [600, 2],
} as const

const STARS = { count: 600, radius: 560, from: 0.1, to: 0.98, size: 1.6 }

const CLOUDS = {
  count: 14,
  opacity: 0.92,
  puff: [3, 3],
  step: 3.8,
  flat: 0.55,
  heap: 1.6,
  x: [-200, 400],
  y: [46, 18],
  z: [-160, 320],
} as const

/** What the water mirrors. It changes in place. */
export interface Mirrored {
  /** Where the light comes from. */
  light: Vector3
  sky: Color
}

/** The valley's sky and light, around the camera. */
export function addHeavens(
  {
    scene,
    camera,
    prof,
    r,
    keep,
    shared,
  }: Pick<LakeKit, 'scene' | 'camera' | 'prof' | 'r' | 'keep' | 'shared'>,
  fog: Fog,
): { mirrored: Mirrored; turn: (frame: Omit<LakeFrame, 't'>) => void } {
  const hemisphere = new HemisphereLight()
  const sun = makeSun(prof.shadows)
  const sky = { top: new Color(), horizon: new Color() }
  const mirrored = { light: SUN_FROM.clone(), sky: new Color() }
  const dome = makeSky(keep, SKY, { ...sky, fog: fog.color, sun: SUN_FROM }, shared.night)
  const stars = makeStars(keep, r, STARS)
  const moon = makeMoon(keep, 12, '#f4f1e6')
  const clouds = prof.clouds ? makeClouds(keep, r, CLOUDS) : []
  scene.add(hemisphere, sun, sun.target, dome, stars, moon, ...clouds)

  return {
    mirrored,
    turn(frame) {
      const { night, rain, target, dt } = frame
      lightValley({ sky, fog, hemisphere, sun }, frame, prof.far)
      mirrored.sky.lerpColors(sky.horizon, sky.top, 0.8)
      mirrored.light.lerpVectors(SUN_FROM, MOON_FROM, night).normalize()
      // So that the shadows follow the pet.
      sun.position.copy(target).addScaledVector(mirrored.light, SUN_DISTANCE)
      sun.target.position.copy(target)
      stars.material.opacity = night * (1 - rain)
      moon.material.opacity = night * (1 - 0.7 * rain)
      dome.position.copy(camera.position)
      stars.position.copy(camera.position)
      moon.position.copy(camera.position).addScaledVector(MOON_FROM, MOON_DISTANCE)
      moon.lookAt(camera.position)
      driftClouds(clouds, dt, target.x, 0.6, 220)
    },
  }
}
