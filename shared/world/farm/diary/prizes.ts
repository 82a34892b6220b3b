import { findAccessory } from '#shared/pet/accessories.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { findFeat } from './feats.ts'

/** The name of what a feat gives. It lies apart from the feats because it loads all the furniture. */
export const prizeName = (featId: string): string | undefined =>
  (findFeat(featId)?.kind === 'item' ? findFurniture(featId) : findAccessory(featId))?.name
