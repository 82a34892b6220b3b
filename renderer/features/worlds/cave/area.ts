import { caveArea } from '#shared/world/areas.ts'
import { useFarm } from '../stores/farm.ts'

export { wearsBoots as canRun } from '../stores/boots.ts'
export { CaveWorld as Screen } from './screen/cave-world.tsx'

export const map = () => caveArea(useFarm.getState().cv)
