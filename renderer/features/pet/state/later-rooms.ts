// The casino and the worlds come after the pet, which never imports them: they fill these in their `register.ts`.
import type { ComponentType } from 'react'
import type { ActivePet } from '#shared/pet/records.ts'

declare module '#core/ui/places.tsx' {
  interface PlaceProps {
    /** The panel's tab "Apostar", which is offered once this is filled. */
    petBets: {}
    /** In the panel's head while that tab is open. */
    petBetsHead: {}
    /** The shop's department of battle items, which is offered once this is filled. */
    petBattleShop: {}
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

export type PetAreaId = 'lago' | 'fazenda' | 'vila' | 'caverna'

export interface PetArea {
  /** Loaded on first use. */
  Screen: ComponentType<SceneProps>
}

/** The 3-D worlds. No way leads to one that is missing. */
export const petAreas = new Map<PetAreaId, PetArea>()
