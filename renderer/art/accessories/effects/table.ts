import type { DrawerTable, EffectProps } from '../geometry.ts'

export const EFFECTS: DrawerTable<'efeito', EffectProps> = {}
