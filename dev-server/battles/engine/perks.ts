import type { ElementId } from '#shared/battle/elements.ts'
import type { StatusId } from '#shared/battle/rules.ts'
import type { PaletteId } from '#shared/pet/palettes.ts'

/** What the colour of an egg gives its pet in a battle. Percents are whole. */
export interface Perk {
  atkWhenHurt?: number
  def?: number
  vel?: number
  crit?: number
  /** With a skill of that element. */
  heal?: { type: ElementId; pct: number }
  /** On whom such a hit lands. */
  inflict?: { type: ElementId; status: StatusId; chance: number }
  flinch?: number
  /** Keeps off the first status. */
  wards?: true
}

const PERKS: Record<PaletteId, Perk> = {
  abismo: { inflict: { type: 'gelo', status: 'freeze', chance: 10 } },
  brasa: { inflict: { type: 'fogo', status: 'burn', chance: 15 } },
  broto: { heal: { type: 'natureza', pct: 4 } },
  // Its cheaper skills are part of the cost of every skill.
  galaxia: {},
  perola: { wards: true },
  noite: { crit: 5 },
  chiclete: { flinch: 10 },
  lagoa: { vel: 8 },
  rubi: { atkWhenHurt: 15 },
  creme: { def: 10 },
}

export const perkOf = ({ palette }: { palette: string }): Perk =>
  Object.hasOwn(PERKS, palette) ? PERKS[palette as PaletteId] : {}
