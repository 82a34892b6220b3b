import type { DrawerTable } from '../geometry.ts'

export const EAR_ITEMS: DrawerTable<'ouvidos'> = {}
