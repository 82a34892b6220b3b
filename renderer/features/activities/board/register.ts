import { onGatewayEvent } from '#core/net/events.ts'
import { registerActivity } from '../rooms/table.tsx'
import { onBoard, openBoard } from './client.ts'

onGatewayEvent('BOARD', onBoard)
registerActivity('board', {
  open: openBoard,
  tile: async () => (await import('./board-tile.tsx')).BoardTile,
})
