import type { DrawerTable } from '../geometry.ts'

export const HEAD_ITEMS: DrawerTable<'cabeca'> = {}
