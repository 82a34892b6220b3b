/*
 * Finds the colour that tints the white parts of a plant. `decorTint` looks up the kind and then
 * the biome, falls back on `elsewhere`, and lets `v` choose from the list it found.
 */
import type { BiomeId } from '#shared/world/lake/biomes.ts'
import { variant } from '../../../stage/shapes/plants.ts'
import type { DecorKind } from '../../terrain/index.ts'

type Tints = readonly string[]

/** By biome where one has its own, else for everywhere. */
const TINTS: Partial<Record<DecorKind, Partial<Record<BiomeId, Tints>> & { elsewhere: Tints }>> = {
  arvore: {
    bosque: ['#4f8a33', '#3f7a2a', '#5e9a3a', '#6b8f2a'],
    elsewhere: ['#6fae45', '#5e9a3a', '#7cb850', '#9cba3a', '#d08a2a'],
  },
  pinheiro: { elsewhere: ['#3a7a52', '#2f6a45'] },
  pinheiroNeve: { elsewhere: ['#3a6a58', '#2f5a48'] },
  seca: { lava: ['#2a2422'], elsewhere: ['#4a4038', '#5a5048'] },
  salgueiro: { elsewhere: ['#3f4f26', '#4a5a2a'] },
  arbusto: {
    brejo: ['#3f4a2a'],
    bosque: ['#3f7a2a'],
    elsewhere: ['#5e9a3a', '#5e9a3a', '#5e9a3a', '#7cb850', '#7cb850'],
  },
  pedra: { neve: ['#b8c4d0'], lava: ['#3a3432'], brejo: ['#5a5e4a'], elsewhere: ['#87827a', '#9a958a'] },
  flor: { elsewhere: ['#f9a8d4', '#fde68a', '#ffffff', '#c4b5fd', '#fb7185'] },
  capim: { brejo: ['#4a5a32', '#5a6a3a'], bosque: ['#6a9a3a', '#4f8a33'], elsewhere: ['#9cc25a', '#6ea23e'] },
  cogumelo: { brejo: ['#22d3ee', '#7c3aed'], elsewhere: ['#c2410c', '#dc2626'] },
}

/** `v`, from 0 to 1, chooses among those of its kind. What has none shows its shape's own colours. */
export function decorTint(kind: DecorKind, biome: BiomeId, v: number): string {
  const tints = TINTS[kind]
  // Grass has tints of its own in `brejo` and `bosque`, while in `neve` it takes those of
  // `elsewhere`. For kinds without an entry, such as `cristal` or `tronco`, neither the biome nor
  // `v` plays a part.
  return tints ? variant(tints[biome] ?? tints.elsewhere, v) : '#ffffff'
}
