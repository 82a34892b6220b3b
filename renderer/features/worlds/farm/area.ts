/*
 * Ties together the farm's screen, its running rule and its current map.
 */
import { farmArea } from '#shared/world/areas.ts'
import { useFarm } from '../stores/farm.ts'

export { wearsBoots as canRun } from '../stores/boots.ts'
export { FarmWorld as Screen } from './screen/farm-world.tsx'

export const map = () => farmArea(useFarm.getState().l)
