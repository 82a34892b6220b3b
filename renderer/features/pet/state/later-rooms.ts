// The casino and the worlds come after the pet, which never imports them: they fill these in their `register.ts`.
import type { ComponentType } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import type { AreaId, AreaMap } from '#shared/world/area-map.ts'

declare module '#core/ui/places.tsx' {
  interface PlaceProps {
    /** The panel's tab "Apostar", which is offered once this is filled. */
    petBets: {}
    /** In the panel's head while that tab is open. */
    petBetsHead: {}
    petBankSquare: { onLeave: () => void }
    /** Under the pet's own XP. */
    petXpBars: {}
  }
}

export interface SceneProps {
  pet: ActivePet
  variant: 'home' | 'panel'
  /** The pet walks back into its room. */
  onBack: () => void
  /** In the home column: opens the panel. */
  onOpen?: () => void
}

/** What the module of an area brings, all of it with its screen. */
export interface PetAreaModule {
  Screen: ComponentType<SceneProps>
  /** What one walks on there at this moment. */
  map: () => AreaMap
  /** Whether this user's pet may run. Where it is absent, none does. */
  canRun?: () => boolean
}

export interface PetArea {
  /** Loaded on first use. */
  Screen: ComponentType<SceneProps>
  /** In the home column, for which some screens are too heavy. */
  Postcard?: ComponentType<SceneProps>
  load: () => Promise<PetAreaModule>
  /** Set once it has come. */
  loaded?: PetAreaModule
}

/** Where pets walk together. No way leads to an area that is missing. */
export const petAreas = new Map<AreaId, PetArea>()

export function addPetArea(
  id: AreaId,
  load: () => Promise<PetAreaModule>,
  loadPostcard?: () => Promise<ComponentType<SceneProps>>,
): void {
  const area: PetArea = {
    load: async () => (area.loaded ??= await load()),
    Screen: lazily(async () => (await area.load()).Screen),
    Postcard: loadPostcard && lazily(loadPostcard),
  }
  petAreas.set(id, area)
}
