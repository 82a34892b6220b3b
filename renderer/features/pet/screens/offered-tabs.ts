import { useIsFilled } from '#core/ui/places.tsx'
import { PET_MODAL_TABS, type PetTab, TAB_PAGES } from './tabs.ts'

export function useOfferedTabs(): PetTab[] {
  const hasBets = useIsFilled('petBets')
  return PET_MODAL_TABS.filter(({ id }) => (id === 'bets' ? hasBets : TAB_PAGES[id]))
}
