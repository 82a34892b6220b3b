import { mulberry32 } from '../../core/noise.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { headCellFor } from './regions.ts'
import type { WolfParams } from './variation.ts'

const ROWS = 4
const COLUMNS = 5

/** In the head's own numbers. */
interface WhiskerSpot {
  y: number
  z: number
  size: number
  strength: number
}

/** The left side's, then the right's: no two wolves have the same. */
function placeSpots(seed: number): readonly (readonly WhiskerSpot[])[] {
  const random = mulberry32(9127 + seed)
  const spot = (row: number, column: number): WhiskerSpot => {
    const z = 0.1375 - 0.0046 * column - 0.0023 * (row % 2) - 0.0012 * row + (random() - 0.5) * 0.0018
    const y = -0.0045 - 0.0047 * row - 0.12 * (0.1375 - z) + (random() - 0.5) * 0.0014
    const size = 0.0014 + 0.0006 * random()
    return { y, z, size, strength: random() < 0.12 ? 0 : 0.75 + 0.25 * random() }
  }
  return [0, 1].map(() =>
    Array.from({ length: ROWS * COLUMNS }, (_, at) => spot(Math.floor(at / COLUMNS), at % COLUMNS)),
  )
}

/** How dark the roots of its whiskers are at a place: none shows on coarse meshes, nor on pups. */
export function whiskerSpotFinder({ params, Q }: CoatContext<WolfParams>): (place: CarnivorePlace) => number {
  const shown = smoothstep(0.0045, 0.003, headCellFor(Q)) * (1 - params.juv)
  if (shown <= 0) return () => 0
  const spots = placeSpots(params.coatSeed)
  return ({ onHead: [, y, z], point: [x], normal, zone }) => {
    if (zone !== 'head' || z <= 0.105 || z >= 0.145 || y <= -0.032 || y >= 0.002) return 0
    const darkest = spots[x >= 0 ? 0 : 1].reduce((most, spot) => {
      const away2 = (z - spot.z) ** 2 + (y - spot.y) ** 2
      return Math.max(most, spot.strength * Math.exp(-away2 / spot.size ** 2))
    }, 0)
    return darkest * shown * smoothstep(0.25, 0.55, Math.abs(normal[0]))
  }
}
