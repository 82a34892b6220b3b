import { FLAT_AREAS } from '#shared/world/flat-areas.ts'

export { FairPanel as Screen } from '../../fair/panel/fair-panel.tsx'

export const map = () => FLAT_AREAS.feira
