import type { DrawerTable } from '../geometry.ts'

export const FACE_ITEMS: DrawerTable<'rosto'> = {}
