import type { ComponentType } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { Mood } from '#core/ui/play/mood.ts'
import { type PetAreaId, petAreas, type SceneProps } from '../state/later-rooms.ts'
import { type PetScene, useMarketNav } from '../state/scene.ts'

/** No way leads to a scene that has no screen. */
const SCENE_SCREENS: Partial<Record<PetScene, ComponentType<SceneProps>>> = {
  market: lazily(async () => (await import('../shop/black-market/market-scene.tsx')).BlackMarketScene),
}

export const SCENES: Record<Exclude<PetScene, 'room'>, { title: string; mood: Mood; is3d?: true }> = {
  market: { title: 'Mercado Negro', mood: 'cave' },
  stalls: { title: 'A Feira', mood: 'village' },
  campo: { title: 'Campo', mood: 'farm' },
  lago: { title: 'Vale dos Lagos', mood: 'lake', is3d: true },
  fazenda: { title: 'Sua fazenda', mood: 'farm', is3d: true },
  vila: { title: 'Vila da Colheita', mood: 'village', is3d: true },
  caverna: { title: 'Caverna', mood: 'cave', is3d: true },
}

export const screenOf = (scene: PetScene): ComponentType<SceneProps> | undefined =>
  SCENE_SCREENS[scene] ?? petAreas.get(scene as PetAreaId)?.Screen

/** The room stands in for a scene that can't be shown. */
export const useShownScene = (): PetScene => useMarketNav(({ scene }) => (screenOf(scene) ? scene : 'room'))
