import type { ActivityTileProps } from '#features/call/index.ts'
import { ActivityTile } from '../rooms/activity-tile.tsx'
import { BoardView } from './board-view.tsx'

export function BoardTile({ focused }: ActivityTileProps) {
  return focused ? <BoardView /> : <ActivityTile kind="board" label="Quadro" title="Abrir o Quadro" />
}
