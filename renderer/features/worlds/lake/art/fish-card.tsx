import { formatAmount } from '#core/text/amounts.ts'
import { FISH_RARITIES } from '#shared/world/lake/fish-kinds.ts'
import { FishArt, type FishArtProps } from './fish-art.tsx'

interface FishCardProps extends Pick<FishArtProps, 'species' | 'still'> {
  kg?: number
  value?: number
}

/** A fish that somebody caught. */
export function FishCard({ species, kg, value, still }: FishCardProps) {
  return (
    <article title={species.blurb}>
      <FishArt species={species} still={still} />
      <b>{species.name}</b> {FISH_RARITIES[species.rarity].name}
      {kg !== undefined && ` ${kg.toLocaleString('pt-BR', { maximumFractionDigits: 2 })} kg`}
      {value !== undefined && ` ${formatAmount(value)} moedas`}
    </article>
  )
}
