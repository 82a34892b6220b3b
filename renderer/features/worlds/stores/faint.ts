import { wallTime } from '#core/graphics/frames.ts'
import { later, setScene, useMarketNav } from '#features/pet/index.ts'
import { CAVE_FAINT_MS } from '#shared/world/cave/map.ts'
import { useFarm } from './farm.ts'

/** The pet has fainted in the cave, and wakes on its farm, whether or not anybody looks. */
export function faint(): void {
  // The server may tell it twice.
  if (useFarm.getState().down) return
  useFarm.setState({ down: wallTime() })
  later(CAVE_FAINT_MS, () => {
    useFarm.setState({ down: 0 })
    if (useMarketNav.getState().scene === 'caverna') setScene('fazenda')
  })
}
