import { Tag } from '#core/ui/play/facts.tsx'
import { type Rarity, RARITY_LABEL, rarityClass } from '#shared/pet/rarities.ts'

export function RarityTag({ rarity = 'comum' }: { rarity?: Rarity }) {
  return <Tag className={`rarity-tag ${rarityClass(rarity)}`}>{RARITY_LABEL[rarity]}</Tag>
}
