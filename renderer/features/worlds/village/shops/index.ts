import { lazily } from '#core/ui/loading/lazily.ts'
import type { ShopId } from '#shared/world/village.ts'

export interface VillageShopProps {
  id: ShopId
  onClose: () => void
}

/** Opens over the village. Its code comes with the first counter that somebody opens. */
export const VillageShopPanel = lazily<VillageShopProps>(
  async () => (await import('./village-shop-panel.tsx')).VillageShopPanel,
)
