import { PetFigure } from '#art/pet/pet-figure.tsx'
import { FurnitureThumb } from '#art/room/thumb.tsx'
import { useSession } from '#core/session/store.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { TINTABLE_ITEMS } from '#shared/pet/furniture/tint.ts'
import type { LuxuryDef } from '#shared/pet/luxury.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { TrailSample } from './trail-sample.tsx'

const SIZE = 108
const AVATAR_SIZE = 74

interface LuxuryItemArtProps {
  def: LuxuryDef
  pet: ActivePet
  variant: string
  tint: string
}

/** What is for sale, on the user and their pet where it is worn. */
export function LuxuryItemArt({ def, pet, variant, tint }: LuxuryItemArtProps) {
  const me = useSession(({ user }) => user)
  const { appearance, stage, accessories } = pet
  const figure = { appearance, stage, size: SIZE, calm: true }
  switch (def.kind) {
    case 'furniture':
      return (
        <FurnitureThumb
          slot={findFurniture(def.item)!.slot}
          item={def.item}
          variant={variant}
          tint={TINTABLE_ITEMS.has(def.item) ? tint : undefined}
          size={SIZE}
        />
      )
    case 'accessory':
      return <PetFigure {...figure} mood="happy" accessories={[...accessories, def.accessory]} />
    case 'trail':
      return <TrailSample kind={def.trail} />
    case 'frame':
      return <UserAvatar user={me && { ...me, frame: def.frame }} size={AVATAR_SIZE} />
    case 'call':
      return <PetFigure {...figure} accessories={accessories} talking />
  }
}
