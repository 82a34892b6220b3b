import type { FurnitureId } from './catalog.ts'

/** The items whose third colour their owner may choose. */
export const TINTABLE_ITEMS: ReadonlySet<string> = new Set<FurnitureId>(['lareira-cristal'])

/** What a tintable item shows until its owner has chosen. */
export const DEFAULT_TINT = '#38bdf8'
