import type { ReactElement } from 'react'
import {
  findFurnitureVariant,
  FURNITURE,
  type FurnitureDef,
  type FurnitureId,
} from '#shared/pet/furniture/catalog.ts'
import { slotPlace } from '#shared/pet/furniture/slots.ts'
import { FURNITURE_KITS } from '#shared/pet/kits.ts'
import { MAILBOX_DESIGNS } from '#shared/pet/mailbox.ts'
import { SLOT_LAYER } from '#shared/pet/placement.ts'
import { ROOM_KINDS, roomSize } from '#shared/pet/room.ts'
import { PetFigure } from '../pet/pet-figure.tsx'
import { LuxuryThroneFront } from '../room/items/seats/luxury/trono-luxo.tsx'
import { MailboxArt } from '../room/mailbox.tsx'
import { SLOT_ANCHOR } from '../room/model.ts'
import { DEFAULT_OWNER_PET } from '../room/owner-pet.ts'
import { RoomScene, type RoomSceneProps } from '../room/scene.tsx'

const record = ({ id, variants }: FurnitureDef) => ({ itemId: id, item: id, variant: variants[0].id })

/** One piece of each slot, at its anchor; with a `turn`, the slots' next ones. */
function furnish(items: FurnitureDef[], turn = 0, size = 0): RoomSceneProps {
  const chosen = [...new Set(items.map(({ slot }) => slot))].map((slot) => {
    const ofSlot = items.filter((item) => item.slot === slot)
    return ofSlot[turn % ofSlot.length]
  })
  const cover = (slot: string) => chosen.filter((item) => item.slot === slot).map(record)[0]
  const placed = chosen
    .filter(({ slot }) => slotPlace(slot) !== 'cover')
    .map((item) => {
      const { x, y } = SLOT_ANCHOR[item.slot]
      return { ...record(item), slot: item.slot, x: x * roomSize(size).k, y, z: SLOT_LAYER[item.slot] }
    })
  return { room: 'aconchego', placed, floor: cover('piso'), wall: cover('papel'), size }
}

const STARTER_IDS: FurnitureId[] = [
  'tapete-redondo',
  'sofa',
  'mesinha',
  'vaso-planta',
  'relogio',
  'janela',
  'pendente',
]
const STARTER = FURNITURE.filter(({ id }) => STARTER_IDS.includes(id))
const WITHOUT_KIT = FURNITURE.filter(({ kit }) => !kit)
const mailbox = { x: 172, y: 140, design: 'campo' }

const room = (props: RoomSceneProps) => () => <RoomScene fit {...props} />

const owner = {
  appearance: { ...DEFAULT_OWNER_PET.appearance, species: 'coelho', body: '#f9a8d4', accent: '#db2777' },
  stage: 2,
  accessories: ['coroa', 'cachecol'],
} as const

/** The pet sits between the throne and its armrests. */
function ThroneRoom() {
  return (
    <svg viewBox="0 0 240 150" width="100%">
      <RoomScene fit owner={owner} {...furnish(FURNITURE.filter(({ kit }) => kit === 'luxo'))} />
      <g transform="translate(20 70)">
        <PetFigure {...owner} size={60} />
      </g>
      <LuxuryThroneFront c={findFurnitureVariant('trono-luxo', 'ouro')!.c} />
    </svg>
  )
}

/** Furnished rooms and mailboxes by their labels. Each is as wide as its container. */
export const ROOM_SAMPLES: Record<string, () => ReactElement> = {
  'scene throne': () => <ThroneRoom />,
  ...Object.fromEntries(ROOM_KINDS.map(({ id }) => [`shell ${id}`, room({ ...furnish(STARTER), room: id })])),
  'shell obra': room({ placed: [], building: true, mailbox, size: 1 }),
  'scene selected': room({
    ...furnish(STARTER),
    mailbox,
    mailUnread: 2,
    mailboxSelected: true,
    selected: 'pendente',
  }),
  'scene expanded': room({ ...furnish(WITHOUT_KIT, 1, 3), mailbox: { ...mailbox, flip: true } }),
  'scene zoomed': room({ ...furnish(WITHOUT_KIT, 2), fit: false, view: { z: 1, x: 0.2 } }),
  ...Object.fromEntries(
    FURNITURE_KITS.flatMap(({ id }) =>
      [0, 1].map((turn) => [
        `kit ${id} ${turn}`,
        room(
          furnish(
            FURNITURE.filter(({ kit }) => kit === id),
            turn,
          ),
        ),
      ]),
    ),
  ),
  ...Object.fromEntries(
    Array.from({ length: 16 }, (_, turn) => [`mixed ${turn}`, room(furnish(WITHOUT_KIT, turn))]),
  ),
  ...Object.fromEntries(
    MAILBOX_DESIGNS.map(({ id }, index) => [
      `mailbox ${id}`,
      () => (
        <svg viewBox="-30 -56 60 60" width="100%">
          <MailboxArt designId={id} unread={index % 2 === 1} />
        </svg>
      ),
    ]),
  ),
}
