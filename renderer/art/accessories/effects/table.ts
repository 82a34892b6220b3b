import type { DrawerTable, EffectProps } from '../geometry.ts'
import { HarvestAura } from './aura-colheita.tsx'
import { BatsEffect, BeesEffect, ButterfliesEffect } from './fliers.tsx'

export const EFFECTS: DrawerTable<'efeito', EffectProps> = {
  'aura-colheita': HarvestAura,
  borboletas: ButterfliesEffect,
  morceguinhos: BatsEffect,
  abelhinhas: BeesEffect,
}
