import type { PaletteId } from '#shared/pet/palettes.ts'
import type { SpeciesId } from '#shared/pet/species.ts'
import { isIdOf } from '#shared/tables.ts'
import type { ElementId } from './elements.ts'

export interface SpeciesStats {
  /** Null for a species that takes its only element from its palette. */
  type: ElementId | null
  /** A factor on the hit points. */
  hp: number
  atk: number
  def: number
  vel: number
  style: string
}

export const SPECIES_STATS: Record<SpeciesId, SpeciesStats> = {
  gato: { type: 'arcano', hp: 1.006, atk: 110, def: 72, vel: 148, style: 'Velocista' },
  raposa: { type: 'fogo', hp: 0.939, atk: 115, def: 64, vel: 118, style: 'Atacante e status' },
  coelho: { type: 'luz', hp: 0.93, atk: 114, def: 69, vel: 174, style: 'Muito rápido, frágil' },
  coruja: { type: 'cosmico', hp: 1.054, atk: 122, def: 80, vel: 78, style: 'Canhão mágico lento' },
  axolote: { type: 'agua', hp: 1.107, atk: 72, def: 105, vel: 89, style: 'Resistente com cura' },
  dragao: { type: null, hp: 1.044, atk: 114, def: 81, vel: 69, style: 'Força bruta' },
  slime: { type: 'terra', hp: 1.193, atk: 69, def: 117, vel: 56, style: 'Tanque' },
  fantasma: { type: 'arcano', hp: 1.009, atk: 121, def: 65, vel: 127, style: 'Penetrante e evasivo' },
  broto: { type: 'natureza', hp: 1.02, atk: 76, def: 99, vel: 88, style: 'Suporte' },
  cometa: { type: 'cosmico', hp: 0.972, atk: 134, def: 67, vel: 123, style: 'Canhão de vidro' },
  morcego: { type: 'sombra', hp: 0.959, atk: 104, def: 64, vel: 134, style: 'Vampiro veloz' },
}

const PALETTE_ELEMENTS: Record<PaletteId, ElementId> = {
  abismo: 'gelo',
  brasa: 'fogo',
  broto: 'natureza',
  galaxia: 'cosmico',
  perola: 'luz',
  noite: 'sombra',
  chiclete: 'arcano',
  lagoa: 'agua',
  rubi: 'fogo',
  creme: 'terra',
}

export const PALETTE_PERKS: Record<PaletteId, string> = {
  abismo: '10% de congelar ao acertar golpe de gelo',
  brasa: '15% de queimar ao acertar golpe de fogo',
  broto: 'Cura 4% do HP ao usar golpe de natureza',
  galaxia: 'Habilidades custam 10% menos MP',
  perola: 'Ignora o primeiro status ruim da batalha',
  noite: '+5 pontos de chance de crítico',
  chiclete: '10% de o alvo hesitar ao ser acertado',
  lagoa: '+8% de velocidade',
  rubi: 'Quanto menos HP, mais ataque (até +15%)',
  creme: '+10% de defesa',
}

const isSpecies = isIdOf(SPECIES_STATS)
const isPalette = isIdOf(PALETTE_ELEMENTS)

export const paletteElement = (palette: string): ElementId =>
  isPalette(palette) ? PALETTE_ELEMENTS[palette] : 'terra'

/** The species' element, then the palette's where that is another. */
export function petElements(species: string, palette: string): [ElementId, ElementId | null] {
  const own = isSpecies(species) ? SPECIES_STATS[species].type : null
  const brought = paletteElement(palette)
  return own && own !== brought ? [own, brought] : [brought, null]
}
