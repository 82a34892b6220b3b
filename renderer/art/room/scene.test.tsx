import { act, type FunctionComponent, useState } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test, vi } from 'vitest'
import type { RoomSlot } from '#shared/pet/furniture/slots.ts'
import { type PlacedItem, ROOM_KINDS } from '#shared/pet/room.ts'
import { render } from '../../../test/dom.tsx'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import type { RoomArtProps } from './drawer.ts'
import { FLOOR_ART } from './floors/table.ts'
import { SEAT_ART } from './items/seats/table.ts'
import { DEFAULT_OWNER_PET } from './owner-pet.ts'
import { RoomScene, type RoomSceneProps } from './scene.tsx'
import { FurnitureThumb } from './thumb.tsx'

type Drawers = Record<string, FunctionComponent<RoomArtProps>>

const piece = (slot: RoomSlot, item: string, variant: string): PlacedItem => ({
  itemId: item,
  slot,
  item,
  variant,
  x: 100,
  y: 120,
  z: 0,
})

const sofa = piece('assento', 'sofa', 'azul')
const photo = piece('parede', 'polaroide-bramblo', 'foto')
const furnished: RoomSceneProps = {
  room: 'cabana',
  placed: [sofa, photo],
  floor: { item: 'piso-xadrez', variant: 'azul' },
  wall: { item: 'papel-floral', variant: 'noite' },
  mailbox: { x: 170, y: 140, design: 'campo' },
}

const markup = (props: Partial<RoomSceneProps>) => renderToStaticMarkup(<RoomScene placed={[]} {...props} />)
const find = (selector: string) => document.querySelector(selector)!
const send = (selector: string, type: string) =>
  act(() => void find(selector).dispatchEvent(new MouseEvent(type, { bubbles: true })))

test('every kind has a shell of its own; an unknown one is the cosy room, none a building site', () => {
  const shells = [...ROOM_KINDS.map(({ id }) => id), 'obra'].map((room) => markup({ room }))
  expect(shells.flatMap(drawingFaults)).toEqual([])
  expect(new Set(shells).size).toBe(shells.length)
  expect(markup({ room: 'iglu' })).toBe(markup({ room: 'aconchego' }))
  expect(markup({ room: null })).toBe(markup({ room: 'obra' }))
})

test('while it is being built a room shows only its mailbox', () => {
  const site = markup({ ...furnished, building: true })
  expect(site).toBe(markup({ mailbox: furnished.mailbox, building: true }))
  expect(site).toMatch(/room-mailbox.*room-dust/)
})

test('an expanded room stretches its wall and enlarges its floor', () => {
  const expanded = markup({ ...furnished, size: 3 })
  expect(expanded).toContain('scale(1.6 1)')
  expect(expanded).toContain('translate(192 104) scale(1.632) translate(-120 -104)')
})

test('unknown items, variants and slots draw nothing, and an item in a wrong slot its plain one', async () => {
  const unknown = [
    piece('mesa', 'novo', 'azul'),
    piece('mesa', 'mesinha', 'nova'),
    piece('varanda' as RoomSlot, 'sofa', 'azul'),
  ]
  await render(<RoomScene placed={[...unknown, piece('mesa', 'pufe', 'roxo')]} />)
  const drawn = [...document.querySelectorAll('.room-item')].filter((group) => group.childElementCount)
  expect(drawn.map((group) => group.getAttribute('data-item'))).toEqual(['pufe'])
})

test.each([
  [0, 'Correio'],
  [1, 'Correio: 1 carta nova'],
  [2, 'Correio: 2 cartas novas'],
])('the mailbox with %i letters', (mailUnread, title) => {
  const room = markup({ ...furnished, mailUnread })
  expect(room).toContain(`<title>${title}</title>`)
  expect(room.includes('mailbox-letter')).toBe(mailUnread > 0)
})

test('a click on the photo or the mailbox is no click on the room', async () => {
  const clicks: string[] = []
  await render(
    <div onClick={() => clicks.push('room')}>
      <RoomScene
        {...furnished}
        onPhotoClick={() => clicks.push('photo')}
        onMailboxClick={() => clicks.push('mail')}
      />
    </div>,
  )
  for (const target of ['.photo-click', '.room-mailbox.clickable', '[data-item=sofa]']) send(target, 'click')
  expect(clicks).toEqual(['photo', 'mail', 'room'])
})

test('in the editor a piece moves without any drawing being made anew, and the photo stays shut', async () => {
  const drawers = [vi.spyOn(SEAT_ART as Drawers, 'sofa'), vi.spyOn(FLOOR_ART as Drawers, 'piso-xadrez')]
  function Editor() {
    const [moved, setMoved] = useState<PlacedItem>()
    return (
      <RoomScene
        {...furnished}
        placed={[moved ?? sofa, { ...photo }]}
        selected={moved?.itemId}
        onItemPointerDown={(_, pressed) => setMoved({ ...pressed, x: 60, y: 146 })}
        onPhotoClick={() => {}}
      />
    )
  }
  await render(<Editor />)
  send('[data-item=sofa]', 'pointerdown')
  expect(find('.movable.selected').getAttribute('transform')).toBe('translate(10 0)')
  for (const drawer of drawers) expect(drawer).toHaveBeenCalledOnce()
  expect(find('.photo-click')).toBeNull()
})

test("the portrait shows the owner's pet, and a tint the fire", () => {
  const owner = { ...DEFAULT_OWNER_PET, appearance: { ...DEFAULT_OWNER_PET.appearance, body: '#123456' } }
  expect(markup({ placed: [piece('parede', 'retrato-real', 'ouro')], owner })).toContain('#123456')
  const fireplace = renderToStaticMarkup(
    <FurnitureThumb slot="assento" item="lareira-cristal" variant="cristal" tint="#654321" />,
  )
  expect(fireplace).toContain('#654321')
  expect(fireplace).not.toContain('#38bdf8')
})
