import { Color, type Fog, type HemisphereLight, type DirectionalLight, Vector3 } from 'three'
import { lerp } from '#shared/numbers.ts'
import type { SkyLook } from './sky.ts'

export interface SkyPalette {
  /** The zenith. */
  top: string
  horizon: string
  fog: string
  hemiSky: string
  hemiGround: string
  /** The light of the sun, or of the moon. */
  sun: string
  sunI: number
  hemiI: number
}

export const SKY_DAY: SkyPalette = {
  top: '#2a80e8',
  horizon: '#ffd2a0',
  fog: '#c4e6f5',
  hemiSky: '#e2f4ff',
  hemiGround: '#6aa83a',
  sun: '#ffe1b2',
  sunI: 2.7,
  hemiI: 1.25,
}

/** Bright enough to tell wet soil from dry: people farm at night, too. */
export const SKY_NIGHT: SkyPalette = {
  top: '#08112e',
  horizon: '#2a3c74',
  fog: '#18244a',
  hemiSky: '#7088c8',
  hemiGround: '#243020',
  sun: '#a8bcff',
  sunI: 1.1,
  hemiI: 1.5,
}

export const SUN_FROM = new Vector3(-0.5, 0.72, 0.48).normalize()
export const MOON_FROM = new Vector3(0.42, 0.55, -0.72).normalize()

export const FAR_SKY: SkyLook = {
  radius: 700,
  rise: 0.5,
  haze: 0.14,
  glow: [1, 0.82, 0.5],
  halo: [14, 0.55],
  disc: [700, 2.4],
}

/** A colour by day and by night, blended without a new object at each frame. */
export function dayAndNight(day: string, night: string): (target: Color, amount: number) => void {
  const [from, to] = [new Color(day), new Color(night)]
  return (target, amount) => target.lerpColors(from, to, amount)
}

/** What water and windows show of the sky, by the night's amount. */
export const mirroredSky = dayAndNight('#9fd8ff', '#2c3f78')

const blend = (key: 'top' | 'horizon' | 'fog' | 'hemiSky' | 'hemiGround' | 'sun') =>
  dayAndNight(SKY_DAY[key], SKY_NIGHT[key])
const top = blend('top')
const horizon = blend('horizon')
const fogColor = blend('fog')
const hemiSky = blend('hemiSky')
const hemiGround = blend('hemiGround')
const sunColor = blend('sun')

interface Lit {
  sky: { top: Color; horizon: Color }
  fog: Fog
  hemisphere: HemisphereLight
  sun: DirectionalLight
}

export function lightSky({ sky, fog, hemisphere, sun }: Lit, night: number): void {
  top(sky.top, night)
  horizon(sky.horizon, night)
  fogColor(fog.color, night)
  hemiSky(hemisphere.color, night)
  hemiGround(hemisphere.groundColor, night)
  sunColor(sun.color, night)
  hemisphere.intensity = lerp(SKY_DAY.hemiI, SKY_NIGHT.hemiI, night)
  sun.intensity = lerp(SKY_DAY.sunI, SKY_NIGHT.sunI, night)
}
