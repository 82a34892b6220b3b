import type { CSSProperties } from 'react'
import { Tag } from '#core/ui/play/facts.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { FISH_RARITIES, FISH_RARITY_IDS, type FishRarity } from '#shared/world/lake/fish-kinds.ts'
import './rarity.css'

/** For whatever takes a fish's colour. */
export const rarityLook = (rarity: FishRarity): { className: string; style: CSSProperties } => ({
  className: `fish-rarity r-${rarity}`,
  style: cssVars({ tone: FISH_RARITIES[rarity].color }),
})

export const FishRarityTag = ({ rarity }: { rarity: FishRarity }) => (
  <Tag
    className="rarity-tag"
    tone={FISH_RARITIES[rarity].color}
    style={cssVars({ stars: FISH_RARITY_IDS.indexOf(rarity) + 1 })}
  >
    {FISH_RARITIES[rarity].name}
  </Tag>
)
