import type { ActivePet } from '#shared/pet/records.ts'

export type PetTabId = 'care' | 'style' | 'games' | 'battle' | 'bets' | 'visit' | 'shop'

/** What the panel gives to the page of each tab. */
export interface PetTabProps {
  pet: ActivePet
  openTab: (tab: PetTabId, section?: string) => void
  /** The part of the tab that it opens with. */
  section?: string
}
