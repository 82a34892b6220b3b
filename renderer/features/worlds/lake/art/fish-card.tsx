/*
 * Shows a fish on a card: picture, rarity tag, name and, where given, weight and worth in coins.
 * The rarity decides the style, through rarityLook, and the picture's size.
 */
import { formatAmount } from '#core/text/amounts.ts'
import { FishArt, type FishArtProps } from './fish-art.tsx'
import { FishRarityTag, rarityLook } from './rarity.tsx'
import './fish-card.css'

/**
 * Brazilian style: 1234.567 becomes 1.234,57.
 */
const weight = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 })

interface FishCardProps extends Pick<FishArtProps, 'species' | 'still'> {
  kg?: number
  value?: number
}

/** A fish that somebody caught. */
export function FishCard({ species, kg, value, still }: FishCardProps) {
  const { rarity, name, blurb } = species
  const { className, style } = rarityLook(rarity)
  // Compared with undefined and not by truthiness, so 0 kg is still shown; a missing figure leaves
  // false, which the filter drops.
  const stats = [
    kg !== undefined && `${weight.format(kg)} kg`,
    value !== undefined && `${formatAmount(value)} moedas`,
  ].filter(Boolean)
  return (
    <div className={`item-card fish-card ${className}`} style={style} title={blurb}>
      <div className="item-art">
        <FishArt species={species} size={rarity === 'lendario' ? 132 : 120} still={still} />
        <FishRarityTag rarity={rarity} />
      </div>
      <b>{name}</b>
      {stats.length > 0 && <p>{stats.join(' · ')}</p>}
      {rarity !== 'comum' && rarity !== 'incomum' && <i aria-hidden />}
    </div>
  )
}
