import { lazily } from '#core/ui/loading/lazily.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import type { CaughtFish } from '#shared/world/lake/fishing.ts'

// They open over the lake, and their code comes with the first of each.

export interface BucketDialogProps {
  /** Whose it is. */
  userId: string
  /** As far as the caller knows it. */
  name?: string
  onClose: () => void
}
export const BucketDialog = lazily<BucketDialogProps>(
  async () => (await import('./bucket-dialog.tsx')).BucketDialog,
)

export interface CatchDialogProps {
  caught: Pick<CaughtFish, 'speciesId' | 'kg'>
  onClose: () => void
  /** The user's own when left out. */
  pet?: ActivePet
}
/** For the skeleton fish, of which there is only one. */
export const CatchDialog = lazily<CatchDialogProps>(
  async () => (await import('./catch-dialog.tsx')).CatchDialog,
)

export interface LakeDialogProps {
  onClose: () => void
}
export const FishShop = lazily<LakeDialogProps>(async () => (await import('./shop/fish-shop.tsx')).FishShop)

export const FishGuide = lazily<LakeDialogProps>(
  async () => (await import('./guide/fish-guide.tsx')).FishGuide,
)
