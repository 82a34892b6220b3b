import { createStore } from '#core/state/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import { emptyOnSignOut } from './timers.ts'

export type PetScene = 'room' | 'market' | 'stalls' | 'campo' | 'lago' | 'fazenda' | 'vila' | 'caverna'

/** Each area is the scene of the same name, but for the fair. */
export const sceneOfArea = (area: AreaId): PetScene => (area === 'feira' ? 'stalls' : area)

interface MarketNav {
  /** Where the pet is, in the home column and in the panel alike. */
  scene: PetScene
  /** The black market's dialog. */
  shopOpen: boolean
}

export const useMarketNav = createStore<MarketNav>(() => ({ scene: 'room', shopOpen: false }))
emptyOnSignOut(useMarketNav)

export const setScene = (scene: PetScene): void => useMarketNav.setState({ scene })
export const setShopOpen = (shopOpen: boolean): void => useMarketNav.setState({ shopOpen })

/** Closes what was opened in a scene once the pet has gone elsewhere or its panel is closed: it would open by itself later. */
export function endWithScene(close: () => void): void {
  const hasPanel = ({ modals }: ReturnType<typeof useUi.getState>) =>
    modals.some(({ kind }) => kind === 'pet')
  useMarketNav.subscribe(({ scene }, before) => scene === before.scene || close())
  useUi.subscribe((now, before) => hasPanel(now) || !hasPanel(before) || close())
}
endWithScene(() => setShopOpen(false))
