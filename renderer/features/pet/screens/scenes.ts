import type { ComponentType } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { Mood } from '#core/ui/play/mood.ts'
import { petAreas, type SceneProps } from '../state/later-rooms.ts'
import { type PetScene, sceneOfArea, useMarketNav } from '../state/scene.ts'

const BlackMarket = lazily(
  async () => (await import('../shop/black-market/market-scene.tsx')).BlackMarketScene,
)

const loadPostcards = () => import('../world/postcards/postcards.tsx')

/** In the home column, the worlds that are too heavy for it are pictures of themselves. */
const POSTCARDS: Partial<Record<PetScene, ComponentType<SceneProps>>> = {
  fazenda: lazily(async () => (await loadPostcards()).FarmPostcard),
  vila: lazily(async () => (await loadPostcards()).VillagePostcard),
  caverna: lazily(async () => (await loadPostcards()).CavePostcard),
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

export function screenOf(
  scene: PetScene,
  variant?: SceneProps['variant'],
): ComponentType<SceneProps> | undefined {
  if (scene === 'market') return BlackMarket
  for (const [id, { Screen, Postcard }] of petAreas) {
    if (sceneOfArea(id) === scene) return POSTCARDS[scene] ?? ((variant === 'home' && Postcard) || Screen)
  }
}

/** The room stands in for a scene that can't be shown. */
export const useShownScene = (): PetScene => useMarketNav(({ scene }) => (screenOf(scene) ? scene : 'room'))
