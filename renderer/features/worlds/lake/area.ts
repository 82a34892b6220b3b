/*
 * Exports the lake's screen as Screen and its map on call.
 */
import { AREA_MAPS } from '#shared/world/areas.ts'

export { LakeScreen as Screen } from './screen/lake-screen.tsx'

export const map = () => AREA_MAPS.lago
