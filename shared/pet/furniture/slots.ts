/** A `cover` has no point in the room: it is the whole floor or the whole wall. */
export type SlotPlace = 'floor' | 'wall' | 'ceiling' | 'cover'

export interface FurnitureSlot<Id extends string = RoomSlot> {
  id: Id
  name: string
  place: SlotPlace
}

const SLOTS = [
  { id: 'tapete', name: 'Tapetes', place: 'floor' },
  { id: 'assento', name: 'Sofás e poltronas', place: 'floor' },
  { id: 'mesa', name: 'Mesas', place: 'floor' },
  { id: 'canto', name: 'Plantas e luminárias', place: 'floor' },
  { id: 'parede', name: 'Quadros e relógios', place: 'wall' },
  { id: 'janela', name: 'Janelas e prateleiras', place: 'wall' },
  { id: 'teto', name: 'Luzes do teto', place: 'ceiling' },
  { id: 'piso', name: 'Pisos', place: 'cover' },
  { id: 'papel', name: 'Papéis de parede', place: 'cover' },
] as const satisfies readonly FurnitureSlot<string>[]

export type RoomSlot = (typeof SLOTS)[number]['id']

export const FURNITURE_SLOTS: readonly FurnitureSlot[] = SLOTS

const PLACES = new Map(SLOTS.map(({ id, place }) => [id, place]))

/** A slot that this version doesn't know counts as a cover, so that nothing tries to place it. */
export const slotPlace = (slot: RoomSlot): SlotPlace => PLACES.get(slot) ?? 'cover'
