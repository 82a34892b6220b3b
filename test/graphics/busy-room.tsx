import { createRoot } from 'react-dom/client'
import { SLOT_ANCHOR } from '#art/room/model.ts'
import { RoomScene } from '#art/room/scene.tsx'
import { FURNITURE, type FurnitureId } from '#shared/pet/furniture/catalog.ts'
import { SLOT_LAYER } from '#shared/pet/placement.ts'

export { restAllDrawings } from '#art/kit/clock.ts'

const root = createRoot(document.body.appendChild(document.createElement('div')))

function record(item: FurnitureId) {
  const { slot, variants } = FURNITURE.find(({ id }) => id === item)!
  return { itemId: item, item, slot, variant: variants[0].id }
}

/** Two lively pieces of each slot. */
const BUSY_PIECES: FurnitureId[] = [
  'tapete-aurora',
  'tapete-dragao',
  'trono-dragao',
  'poltrona-flutuante',
  'mesa-cosmos',
  'mesa-holograma',
  'fenix-dourada',
  'arvore-luzes',
  'quadro-vivo',
  'constelacao',
  'portal',
  'janela-espaco',
  'sol-miniatura',
  'fadas-luz',
]

/** A room 900 pixels wide. Pieces of one slot stand in a row that starts at its anchor. */
export function showRoom(wall: FurnitureId, floor: FurnitureId, pieces = BUSY_PIECES): void {
  const placed = pieces.map(record).map((piece, at, all) => {
    const { x, y } = SLOT_ANCHOR[piece.slot]
    const before = all.slice(0, at).filter(({ slot }) => slot === piece.slot).length
    return { ...piece, x: x + (x < 120 ? 45 : -45) * before, y, z: SLOT_LAYER[piece.slot] }
  })
  root.render(
    <div style={{ width: 900 }}>
      <RoomScene fit room="aconchego" wall={record(wall)} floor={record(floor)} placed={placed} />
    </div>,
  )
}
