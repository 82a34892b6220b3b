interface Vitals {
  fainted: boolean
  /** In percent of the maximum. */
  hpPct: number
  mpPct: number
  maxHp: number
  maxMp: number
}

/** A pet that stands has at least one. */
export const hpPoints = ({ fainted, hpPct, maxHp }: Omit<Vitals, 'mpPct' | 'maxMp'>): number =>
  fainted || hpPct <= 0 ? 0 : Math.max(1, Math.round((maxHp * hpPct) / 100))

export const mpPoints = ({ mpPct, maxMp }: Pick<Vitals, 'mpPct' | 'maxMp'>): number =>
  Math.round((maxMp * mpPct) / 100)
