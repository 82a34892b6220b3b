import { Color, type DirectionalLight, type Fog, type HemisphereLight } from 'three'
import { lerp } from '#shared/numbers.ts'
import { BIOMES, type BiomeId } from '#shared/world/lake/biomes.ts'
import type { SkyPalette } from '../../../stage/view/palette.ts'

interface Air extends SkyPalette {
  /** Where fog begins, as a share of where it hides everything. */
  fogNear: number
  /** Where it does, as a share of how far this computer draws. */
  fogFar: number
}

type Row = readonly [
  top: string,
  horizon: string,
  fog: string,
  hemiSky: string,
  hemiGround: string,
  sun: string,
  sunI: number,
  hemiI: number,
  fogNear: number,
  fogFar: number,
]

const air = ([top, horizon, fog, hemiSky, hemiGround, sun, sunI, hemiI, fogNear, fogFar]: Row): Air => ({
  top,
  horizon,
  fog,
  hemiSky,
  hemiGround,
  sun,
  sunI,
  hemiI,
  fogNear,
  fogFar,
})

// oxfmt-ignore
export const BIOME_DAY: Record<BiomeId, Air> = {
  prado: air(['#4f9ed8', '#f3e2c6', '#cfe3ea', '#cfe8ff', '#8fa860', '#ffe6c2', 2.9, 1.35, 0.38, 1]),
  bosque: air(['#5b9bc9', '#dbe8cf', '#bcd4c2', '#d4ecd8', '#6f8f4a', '#fff0d0', 2.7, 1.3, 0.3, 0.92]),
  neve: air(['#7fb2e6', '#eef4fb', '#e3edf6', '#e8f2ff', '#a9b8c8', '#ffffff', 2.2, 1.25, 0.3, 0.9]),
  lava: air(['#5d3b38', '#e3925f', '#8a5a48', '#f0b08a', '#4a1a0a', '#ffb070', 2.9, 2, 0.4, 1]),
  brejo: air(['#4d5c5c', '#9ba68b', '#707b69', '#b5c2b0', '#2f3324', '#d8dcc0', 2.2, 1.8, 0.08, 0.6]),
}

// oxfmt-ignore
export const BIOME_NIGHT: Record<BiomeId, Air> = {
  prado: air(['#0b1530', '#2a3a66', '#1a2540', '#6a7fb8', '#2a2a35', '#9fb4ff', 1, 1.4, 0.3, 0.9]),
  bosque: air(['#08142a', '#1f3350', '#15233a', '#5a72a8', '#1f2a24', '#9fb4ff', 0.9, 1.4, 0.25, 0.85]),
  neve: air(['#0d1a38', '#3a4f7e', '#2a3a5c', '#8aa0d8', '#4a5670', '#c4d4ff', 0.8, 0.9, 0.3, 0.9]),
  lava: air(['#1a0a0a', '#5a2414', '#3a1a12', '#a05a3a', '#5a1a0a', '#ff9a6a', 1.1, 1.8, 0.25, 0.8]),
  brejo: air(['#05080a', '#18221c', '#111a14', '#43594f', '#151b12', '#8aa898', 1.5, 2.6, 0.05, 0.5]),
}

type ColorKey = 'top' | 'horizon' | 'fog' | 'hemiSky' | 'hemiGround' | 'sun'
type NumberKey = 'sunI' | 'hemiI' | 'fogNear' | 'fogFar'

export interface Weather {
  weights: Readonly<Record<BiomeId, number>>
  night: number
  rain: number
}

const skies = BIOMES.map((biome) => {
  const [day, night] = [BIOME_DAY[biome], BIOME_NIGHT[biome]]
  const both = (key: ColorKey) => [new Color(day[key]), new Color(night[key])] as const
  return {
    biome,
    day,
    night,
    colors: {
      top: both('top'),
      horizon: both('horizon'),
      fog: both('fog'),
      hemiSky: both('hemiSky'),
      hemiGround: both('hemiGround'),
      sun: both('sun'),
    },
  }
})

const part = new Color()

function blendColor(mixed: Color, key: ColorKey, { weights, night }: Weather): void {
  mixed.setScalar(0)
  for (const { biome, colors } of skies)
    mixed.add(part.lerpColors(...colors[key], night).multiplyScalar(weights[biome]))
}

const blendNumber = (key: NumberKey, { weights, night: dark }: Weather): number =>
  skies.reduce((sum, { biome, day, night }) => sum + lerp(day[key], night[key], dark) * weights[biome], 0)

interface Lit {
  sky: { top: Color; horizon: Color }
  fog: Fog
  hemisphere: HemisphereLight
  sun: DirectionalLight
}

/** Each biome has its own sky and light. `far` is how far this computer draws. */
export function lightValley({ sky, fog, hemisphere, sun }: Lit, weather: Weather, far: number): void {
  const { rain } = weather
  blendColor(fog.color, 'fog', weather)
  fog.far = far * blendNumber('fogFar', weather) * (1 - 0.2 * rain)
  fog.near = fog.far * blendNumber('fogNear', weather)
  blendColor(sky.top, 'top', weather)
  blendColor(sky.horizon, 'horizon', weather)
  blendColor(hemisphere.color, 'hemiSky', weather)
  blendColor(hemisphere.groundColor, 'hemiGround', weather)
  hemisphere.intensity = blendNumber('hemiI', weather) * (1 - 0.15 * rain)
  blendColor(sun.color, 'sun', weather)
  sun.intensity = blendNumber('sunI', weather) * (1 - 0.4 * rain)
}
