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

// oxfmt-ignore
const BIOME_DAY: Record<BiomeId, Air> = {
  prado: {
    top: '#4f9ed8', horizon: '#f3e2c6', fog: '#cfe3ea', hemiSky: '#cfe8ff', hemiGround: '#8fa860', sun: '#ffe6c2',
    sunI: 2.9, hemiI: 1.35, fogNear: 0.38, fogFar: 1,
  },
  bosque: {
    top: '#5b9bc9', horizon: '#dbe8cf', fog: '#bcd4c2', hemiSky: '#d4ecd8', hemiGround: '#6f8f4a', sun: '#fff0d0',
    sunI: 2.7, hemiI: 1.3, fogNear: 0.3, fogFar: 0.92,
  },
  neve: {
    top: '#7fb2e6', horizon: '#eef4fb', fog: '#e3edf6', hemiSky: '#e8f2ff', hemiGround: '#a9b8c8', sun: '#ffffff',
    sunI: 2.2, hemiI: 1.25, fogNear: 0.3, fogFar: 0.9,
  },
  lava: {
    top: '#5d3b38', horizon: '#e3925f', fog: '#8a5a48', hemiSky: '#f0b08a', hemiGround: '#4a1a0a', sun: '#ffb070',
    sunI: 2.9, hemiI: 2, fogNear: 0.4, fogFar: 1,
  },
  brejo: {
    top: '#4d5c5c', horizon: '#9ba68b', fog: '#707b69', hemiSky: '#b5c2b0', hemiGround: '#2f3324', sun: '#d8dcc0',
    sunI: 2.7, hemiI: 2.3, fogNear: 0.08, fogFar: 0.6,
  },
}

// oxfmt-ignore
const BIOME_NIGHT: Record<BiomeId, Air> = {
  prado: {
    top: '#0b1530', horizon: '#2a3a66', fog: '#1a2540', hemiSky: '#6a7fb8', hemiGround: '#2a2a35', sun: '#9fb4ff',
    sunI: 1, hemiI: 1.4, fogNear: 0.3, fogFar: 0.9,
  },
  bosque: {
    top: '#08142a', horizon: '#1f3350', fog: '#15233a', hemiSky: '#5a72a8', hemiGround: '#1f2a24', sun: '#9fb4ff',
    sunI: 0.9, hemiI: 1.4, fogNear: 0.25, fogFar: 0.85,
  },
  neve: {
    top: '#0d1a38', horizon: '#3a4f7e', fog: '#2a3a5c', hemiSky: '#8aa0d8', hemiGround: '#4a5670', sun: '#c4d4ff',
    sunI: 0.8, hemiI: 0.9, fogNear: 0.3, fogFar: 0.9,
  },
  lava: {
    top: '#1a0a0a', horizon: '#5a2414', fog: '#3a1a12', hemiSky: '#a05a3a', hemiGround: '#5a1a0a', sun: '#ff9a6a',
    sunI: 1.1, hemiI: 1.8, fogNear: 0.25, fogFar: 0.8,
  },
  brejo: {
    top: '#05080a', horizon: '#18221c', fog: '#111a14', hemiSky: '#43594f', hemiGround: '#151b12', sun: '#8aa898',
    sunI: 1.5, hemiI: 2.6, fogNear: 0.05, fogFar: 0.5,
  },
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
