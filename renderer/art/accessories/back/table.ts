import type { DrawerTable } from '../geometry.ts'

export const BACK_ITEMS: DrawerTable<'costas'> = {}
