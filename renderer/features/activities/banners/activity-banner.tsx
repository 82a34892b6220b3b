import type { ComponentType } from 'react'
import { ACTIVITY_CARDS, type ActivityKind } from '../launcher/cards.ts'
import { ArtScene, BoardScene, PhoneScene } from './drawing-scenes.tsx'
import { CityScene, PoolScene, VortilScene, WordScene } from './game-scenes.tsx'
import { PartyScene } from './party-scene.tsx'
import { KaraokeScene, MusicScene } from './sound-scenes.tsx'

const SCENES: Record<ActivityKind, ComponentType<{ label: string }>> = {
  party: PartyScene,
  karaoke: KaraokeScene,
  art: ArtScene,
  phone: PhoneScene,
  city: CityScene,
  word: WordScene,
  board: BoardScene,
  music: MusicScene,
  vortil: VortilScene,
  pool: PoolScene,
}

/** An activity's picture. It covers its box, and is cropped where that has another shape. */
export function ActivityBanner({ kind }: { kind: ActivityKind }) {
  const Scene = SCENES[kind]
  return Scene ? <Scene label={ACTIVITY_CARDS[kind].name} /> : null
}
