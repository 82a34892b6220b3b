/** For tests of the pets' worlds. */
import { wallTime } from '#core/graphics/frames.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import type { Walker, WorldRoom } from '#shared/world/room.ts'
import { testPet } from './pets.ts'

/** The server's clock is an hour ahead. */
export const AHEAD_MS = 3_600_000

/** Ana's pet, standing in the field. */
export const testWalker = (more: Partial<Walker> = {}): Walker => ({
  userId: '1',
  name: 'Ana',
  petName: 'Pipoca',
  level: 3,
  stage: 0,
  appearance: { ...testPet().appearance },
  accessories: [],
  sleeping: false,
  x: 240,
  y: 278,
  tx: 240,
  ty: 278,
  since: 0,
  ...more,
})

export const testRoom = (area: AreaId, ...walkers: Walker[]): WorldRoom => ({
  area,
  now: wallTime() + AHEAD_MS,
  walkers,
})
