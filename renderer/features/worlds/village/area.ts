import { AREA_MAPS } from '#shared/world/areas.ts'

export { wearsBoots as canRun } from '../stores/boots.ts'
export { VilaWorld as Screen } from './screen/village-world.tsx'

export const map = () => AREA_MAPS.vila
