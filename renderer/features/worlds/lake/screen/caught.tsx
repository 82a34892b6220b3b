import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import type { ActivePet } from '#shared/pet/records.ts'
import { findFish } from '#shared/world/fish.ts'
import type { CaughtFish } from '#shared/world/lake/fishing.ts'
import { FishCard } from '../art/index.ts'
import { CatchDialog } from '../dialogs/index.ts'
import { isSkeleton } from '../fishing/index.ts'

interface CaughtProps {
  caught: CaughtFish
  pet: ActivePet
  onClose: () => void
}

/** What has just been caught. */
export function Caught({ caught, pet, onClose }: CaughtProps) {
  const { speciesId, kg, value } = caught
  if (isSkeleton(caught))
    return (
      <FailsAlone label="lago" onClose={onClose}>
        <CatchDialog {...{ caught, pet, onClose }} />
      </FailsAlone>
    )
  const species = findFish(speciesId)
  return (
    species && (
      <div className="lake-caught" role="status">
        <Shout>Pescou!</Shout>
        <FishCard {...{ species, kg, value }} />
      </div>
    )
  )
}
