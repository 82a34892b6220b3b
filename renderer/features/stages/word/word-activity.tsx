import { ActivityTile } from '#features/activities/index.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import type { WordPhase } from '#shared/call-games/word-view.ts'
import { useWord } from './client.ts'
import { WordStage } from './word-stage.tsx'

const STATUS: Partial<Record<WordPhase, string>> = { lobby: 'esperando a turma', end: 'pódio' }

export default function WordActivity({ focused }: ActivityTileProps) {
  return focused ? <WordStage /> : <WordTile />
}

function WordTile() {
  const phase = useWord((word) => word.v?.phase)
  if (!phase) return null
  return (
    <ActivityTile
      kind="word"
      label={`Bramblo Letras · ${STATUS[phase] ?? 'jogando'}`}
      title="Abrir o Bramblo Letras"
    />
  )
}
