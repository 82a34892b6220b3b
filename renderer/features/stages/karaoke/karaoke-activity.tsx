/*
 * Shows the whole stage when focused and otherwise a tile, which selects a finished status text
 * from the store and so redraws only when that text changes.
 */
import { ActivityTile } from '#features/activities/index.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import type { KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { KaraokeStage } from './karaoke-stage.tsx'
import { useKaraoke } from './store.ts'

export default function KaraokeActivity({ focused }: ActivityTileProps) {
  return focused ? <KaraokeStage /> : <KaraokeTile />
}

function statusOf({ phase, song }: KaraokeView): string {
  // These phases win over the song: `end` reads as the podium even if a song is still set.
  if (phase === 'lobby') return 'escolhendo a música'
  if (phase === 'end') return 'pódio'
  return song ? `cantando ${song.title}` : 'cantando'
}

function KaraokeTile() {
  const status = useKaraoke(({ v }) => v && statusOf(v))
  if (!status) return null
  return <ActivityTile kind="karaoke" label={`Bramblo Karaoke · ${status}`} title="Abrir o Bramblo Karaoke" />
}
