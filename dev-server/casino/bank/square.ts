/*
 * Makes the bank hall an area of the world, with routes to enter it, walk in it and leave it.
 * Positions and walkers are kept by the shared rooms code. This code supplies the map, the name of
 * the event and the state of the vault.
 */
import { BANK_FLOOR, type BankRoom } from '#shared/casino/bank.ts'
import { bankMoveSchema } from '#shared/protocol/requests/bank.ts'
import type { AreaMap } from '#shared/world/area-map.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { activePet } from '../../pets/pet.ts'
import { isCrisis, vaultLevel } from '../../wallet/vault.ts'
import { heardIn, leaveRoom, placeOf, putInRoom, roomView, walkOn, worldAreas } from '../../worlds/rooms.ts'
import { strollers } from '../../worlds/strollers.ts'

const { x0, x1, y0, y1 } = BANK_FLOOR

/**
 * A single rectangle with the corners of BANK_FLOOR, without links or exits.
 */
const HALL: AreaMap = {
  name: 'Banco',
  pieces: [
    [
      { x: x0, y: y0 },
      { x: x1, y: y0 },
      { x: x1, y: y1 },
      { x: x0, y: y1 },
    ],
  ],
  links: [],
  spawn: { x: 240, y: 250 },
  exits: [],
}

const isInBank = (app: App, userId: string) => placeOf(app, userId)?.area === 'banco'

export function square(app: App): void {
  const { routes } = app
  worldAreas(app).set('banco', {
    map: () => HALL,
    event: 'BANK_ROOM',
    // A function, so crisis and vault level are read when a view asks for them and not once at the
    // start.
    more: () => ({ crisis: isCrisis(app), vault: vaultLevel(app) }),
  })

  routes.post('/bank/enter', ({ me }): BankRoom => {
    const pet = activePet(app, me.id)
    if (pet.walkUntil !== null) throw new Failure(409, `${pet.name} está passeando. Espere ele voltar.`)
    strollers(app).join()
    // Only a newcomer is put in the room. Whoever is there already is just heard from and gets the
    // current view, so asking again doesn't place the pet anew.
    if (!isInBank(app, me.id)) return putInRoom(app, me.id, { area: 'banco', owner: '' })
    heardIn(app, me.id)
    return roomView(app, me.id)
  })

  routes.post('/bank/leave', ({ me }) => {
    // A goodbye that arrives late must not take the pet out of another area it has entered since.
    if (isInBank(app, me.id)) leaveRoom(app, me.id)
  })

  routes.post('/bank/move', ({ me, body }): BankRoom => {
    const { x, y, stop, from } = check(bankMoveSchema, body)
    if (!isInBank(app, me.id)) throw new Failure(409, 'Seu mascote não está mais no banco. Entre de novo.')
    // Stopping is a walk without a target, so x and y are ignored then.
    return walkOn(app, me.id, { wanted: stop ? undefined : { x, y }, from })
  })
}
