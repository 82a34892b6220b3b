import { memo } from 'react'
import { BagItemArt } from '#art/bag/items.tsx'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { MailArt } from '#art/mail/mail-art.tsx'
import { PiecePicture, SkillRarityBadge, TypeBadge } from '#features/pet/widgets/index.ts'
import { findBattleItem } from '#shared/battle/items.ts'
import { canLearnSkill, findSkill } from '#shared/battle/skills/catalog.ts'
import type { AuctionOffer } from '#shared/casino/auction.ts'
import { accessoryName } from '#shared/pet/collection.ts'
import { stoneItemId } from '#shared/pet/found-items.ts'
import { findFurniture, findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { pieceOfGoods } from '#shared/pet/shop.ts'

const SMALL_ART = 0.85

interface ArtProps {
  l: AuctionOffer
  size?: number
}

/** A click on one offer must not draw the pictures of all again. */
const looksSame = (before: ArtProps, now: ArtProps) =>
  auctionOfferName(before.l) === auctionOfferName(now.l) &&
  // Two accessories share a name.
  before.l.accessory === now.l.accessory

/** The picture of a listing, or of what is about to become one. */
export const AuctionOfferArt = memo(function AuctionOfferArt({ l, size = 74 }: ArtProps) {
  const small = SMALL_ART * size
  if (l.battle) return <BagItemArt id={l.battle} size={small} />
  if (l.kind === 'scroll') return <SkillScrollArt type={l.skillType} size={small} />
  if (l.skillType) return <MailArt id={stoneItemId(l.skillType)} size={small} late />
  const piece = pieceOfGoods(l)
  return piece && <PiecePicture {...{ piece, size }} late />
}, looksSame)

export function auctionOfferName({
  kind,
  battle,
  qty = 1,
  skill,
  accessory,
  item,
  variant,
}: AuctionOffer): string {
  if (battle) return `${qty > 1 ? `${qty}× ` : ''}${findBattleItem(battle)?.name ?? 'Item de batalha'}`
  if (skill) return `${kind === 'stone' ? 'Pedra' : 'Pergaminho'}: ${findSkill(skill)?.name ?? skill}`
  if (accessory) return accessoryName(accessory)
  const def = item ? findFurniture(item) : undefined
  if (!def) return 'Peça'
  const color = def.variants.length > 1 && findFurnitureVariant(def.id, variant ?? '')?.name
  return color ? `${def.name} · ${color}` : def.name
}

/** Whether the user's pet could learn the skill on offer. */
export function AuctionSkillFit({ l, pet }: { l: AuctionOffer; pet: ActivePet }) {
  const skill = l.skill ? findSkill(l.skill) : undefined
  const fits = skill !== undefined && canLearnSkill(skill, pet.appearance.species, pet.egg.palette)
  return (
    <div className="auction-fit" data-good={fits || undefined}>
      <span>
        <TypeBadge type={l.skillType} small />
        {skill && <SkillRarityBadge rarity={skill.rarity} />}
      </span>
      <small>{fits ? 'Combina com o seu mascote' : 'Não combina com o seu mascote'}</small>
    </div>
  )
}
