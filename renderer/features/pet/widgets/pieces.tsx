import { PetFigure } from '#art/pet/pet-figure.tsx'
import { DEFAULT_OWNER_PET, OwnerPetContext } from '#art/room/owner-pet.ts'
import { FurnitureThumb } from '#art/room/thumb.tsx'
import { findPiece } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import type { Rarity } from '#shared/pet/rarities.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { usePet } from '../state/store.ts'

export const pieceName = (piece: PetPiece): string => findPiece(piece)?.name ?? 'Item desconhecido'
export const pieceRarity = (piece: PetPiece): Rarity => findPiece(piece)?.rarity ?? 'comum'

interface PiecePictureProps {
  piece: PetPiece
  size?: number
  /** A floor or wallpaper covers the whole `item-art` around it. */
  fill?: boolean
  late?: boolean
}

/** Furniture alone, or an accessory on the user's pet. */
export function PiecePicture({ piece, size = 64, fill, late }: PiecePictureProps) {
  const owner = usePet(({ pet }) => pet?.home.owner) ?? DEFAULT_OWNER_PET
  if (piece.kind === 'accessory') {
    const { appearance, stage } = owner
    const { accessory } = piece
    // A grown pet's wings and lights would hide it.
    return <PetFigure {...{ appearance, accessory, size, late }} stage={Math.min(stage, 1)} calm />
  }
  const slot = findFurniture(piece.item)?.slot
  return (
    slot && (
      <OwnerPetContext value={owner}>
        <FurnitureThumb
          {...{ slot, size, late }}
          fill={fill && (slot === 'piso' || slot === 'papel')}
          item={piece.item}
          variant={piece.variant}
          tint={piece.tint}
        />
      </OwnerPetContext>
    )
  )
}
