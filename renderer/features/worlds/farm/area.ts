import { farmArea } from '#shared/world/areas.ts'
import { useFarm } from '../stores/farm.ts'

export { FarmWorld as Screen } from './screen/farm-world.tsx'

export const map = () => farmArea(useFarm.getState().l)

/** In the boots that the user wears, on others' farms too. */
export function canRun(): boolean {
  const { s, gs } = useFarm.getState()
  return (gs ?? s)?.equip[0]?.id === 'botas'
}
