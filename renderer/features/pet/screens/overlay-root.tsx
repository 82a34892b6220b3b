import { useEffect } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { useEvery, useRetry } from '#core/ui/play/time.ts'
import { isActive } from '#shared/pet/records.ts'
import { SkillOfferRoot } from '../battles/skills/offer-root.tsx'
import { loadProfile, useBattle } from '../battles/store.ts'
import { usePetCompanionLoop } from '../companion/loop.ts'
import { RestockOverlay } from '../fair/restock/restock-overlay.tsx'
import { syncServerTime } from '../state/clock.ts'
import { loadPet, usePet } from '../state/store.ts'
import { loadTrades } from '../trades/actions.ts'
import { usePetSocial } from '../visits/store.ts'

const HatchScene = lazily(async () => (await import('../hatching/hatch-scene.tsx')).HatchScene)
const PetNamingDialog = lazily(async () => (await import('../hatching/naming-dialog.tsx')).PetNamingDialog)
const EvolutionScene = lazily(async () => (await import('../companion/evolution-scene.tsx')).EvolutionScene)
const FoundItemCard = lazily(async () => (await import('../companion/found-item-card.tsx')).FoundItemCard)

const RELOAD_MS = 300_000
const RECOVERING_RELOAD_MS = 8000
const WALK_RELOAD_MS = 30_000
/** Until the first answer, the pet's places in the window are empty. */
const MISSING_RELOAD_MS = 15_000

function useFreshPet(): void {
  const isRecovering = usePet(({ pet }) => pet !== null && (pet.sleeping || (pet.hpPct ?? 100) < 100))
  const isWalking = usePet(({ pet }) => Boolean(pet?.expedition))
  const isMissing = usePet(({ pet }) => pet === null)
  useEvery(RELOAD_MS, syncServerTime)
  useRetry(isMissing ? MISSING_RELOAD_MS : null, () => void loadPet())
  useEvery(isMissing ? null : isRecovering ? RECOVERING_RELOAD_MS : RELOAD_MS, () => {
    void loadPet()
    if (isRecovering) void loadProfile({ quiet: true })
  })
  // It may have met a wild one.
  useEvery(isWalking ? WALK_RELOAD_MS : null, () => void loadProfile({ quiet: true }))
  useEffect(() => {
    // No event tells of what the user did in another window.
    const onFocus = () => {
      void loadPet()
      // A new skill may have been decided on there.
      if (useBattle.getState().profile) void loadProfile({ quiet: true })
      if (usePetSocial.getState().trades.length) void loadTrades()
    }
    addEventListener('focus', onFocus)
    return () => removeEventListener('focus', onFocus)
  }, [])
}

/** Keeps the pet fresh and lively, and shows the moments of its life over everything. */
export function PetOverlayRoot() {
  useFreshPet()
  usePetCompanionLoop()
  return (
    <>
      <FailsAlone label="mascote">
        <Moment />
      </FailsAlone>
      <SkillOfferRoot />
      <RestockOverlay />
    </>
  )
}

function Moment() {
  const { pet, scene, evolving, found } = usePet(({ pet, scene, evolving, found }) => ({
    pet,
    scene,
    evolving,
    found,
  }))
  if (isActive(pet)) {
    if (evolving) return <EvolutionScene key={evolving.to} pet={pet} {...evolving} />
    return found && <FoundItemCard key={found} pet={pet} found={found} />
  }
  if (pet?.phase === 'naming') return <PetNamingDialog pet={pet} />
  return pet && scene && <HatchScene pet={pet} />
}
