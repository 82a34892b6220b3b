import { ActivityTile } from '#features/activities/index.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import type { ArtPhase } from '#shared/call-games/art-view.ts'
import { ArtStage } from './art-stage.tsx'
import { useArt } from './client.ts'
import { gameName } from './names.ts'

const STATUS: Partial<Record<ArtPhase, string>> = { lobby: 'esperando a turma', end: 'fim de jogo' }

export default function ArtActivity({ focused }: ActivityTileProps) {
  return focused ? <ArtStage /> : <ArtTile />
}

function ArtTile() {
  const phase = useArt((art) => art.v?.phase)
  const mode = useArt((art) => art.v?.config.mode)
  if (!phase || !mode) return null
  return (
    <ActivityTile
      kind={mode === 'fone' ? 'phone' : 'art'}
      label={`${gameName(mode)} · ${STATUS[phase] ?? 'jogando'}`}
      title="Abrir o Bramblo Art"
    />
  )
}
