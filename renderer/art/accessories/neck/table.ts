import type { DrawerTable } from '../geometry.ts'

export const NECK_ITEMS: DrawerTable<'pescoco'> = {}
