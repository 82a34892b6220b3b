import type { ElementId } from '#shared/battle/elements.ts'
import type { BattleSide } from '#shared/battle/records.ts'
import type { StatusId } from '#shared/battle/rules.ts'
import type { BattleStat } from '#shared/battle/skills/types.ts'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import { paletteById } from '#shared/pet/palettes.ts'
import type { SpeciesId } from '#shared/pet/species.ts'

/** Lighter than the cards' colours, since they shine on a dark stage. */
const BATTLE_SCREEN_TYPE_COLORS: Record<ElementId, string> = {
  fogo: '#ff7a2f',
  gelo: '#52e0f2',
  natureza: '#4cc763',
  terra: '#a8743d',
  agua: '#3b82f6',
  luz: '#ffd83d',
  sombra: '#5b3a8f',
  arcano: '#ff6bb5',
  cosmico: '#8b5cf6',
}

export const screenTypeColor = (type?: ElementId | null): string =>
  (type && BATTLE_SCREEN_TYPE_COLORS[type]) || '#d7dde8'

export const BATTLE_STAT_LABELS: Record<BattleStat, string> = {
  atk: 'Ataque',
  def: 'Defesa',
  vel: 'Velocidade',
  acc: 'Precisão',
  eva: 'Esquiva',
  crit: 'Crítico',
}

/** What a fighter can show for a moment. */
export type FighterFx = 'hit' | 'crit' | 'heal' | 'cast' | 'status' | 'buff'

export interface FighterPulse {
  /** Grows with each pulse, so that the same kind plays again. */
  count: number
  kind: FighterFx | null
  color: string
}

export type FloaterTone = 'dmg' | 'crit' | 'eff' | 'info' | 'heal' | 'status' | 'up' | 'down' | 'miss'

/** A short text that rises over a fighter. */
export interface BattleFloater {
  /** Counts up: neighbours stand under each other. */
  id: number
  text: string
  tone: FloaterTone
  /** The status whose icon it shows. */
  glyph?: StatusId
}

/** A pet without a look of its own gets its egg's colours. */
export function battleAppearance({ appearance, palette, species }: BattleSide): PetAppearance {
  if (appearance) return appearance
  const { base, second, shine } = paletteById(palette)
  return {
    species: species as SpeciesId,
    body: base,
    accent: second,
    light: shine,
    eyes: 'redondo',
    mark: 'nenhuma',
    pattern: 'liso',
  }
}

export const hpTier = (percent: number) => (percent > 50 ? 'ok' : percent > 25 ? 'mid' : 'low')
