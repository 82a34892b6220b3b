/*
 * Takes a pet from the egg to its first home, and serves the record that its owner loads. The
 * phases follow one another: taps lead from `egg` to `hatched`, the introduction to `naming`, and
 * the name to `active`, when a pet without a room also moves in. Other topics join through the
 * hooks for loading and resetting. `newLife` holds what a reset replaces, and `layEgg` adds what
 * outlasts it.
 */
import { PET_EYES, PET_MARKS, PET_PATTERNS, type PetAppearance } from '#shared/pet/appearance.ts'
import { type Egg, EGG_SHAPES } from '#shared/pet/egg.ts'
import { MAILBOX_DESIGNS } from '#shared/pet/mailbox.ts'
import { paletteById, PET_PALETTES } from '#shared/pet/palettes.ts'
import type { Pet } from '#shared/pet/records.ts'
import { DEFAULT_ROOM_CAMERA, ROOM_KINDS } from '#shared/pet/room.ts'
import { PET_SPECIES } from '#shared/pet/species.ts'
import { petNameSchema, petTapsSchema } from '#shared/protocol/requests/pets.ts'
import { mulberry32, pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { openPurse } from '../wallet/wallet.ts'
import { petHooks, roomChanged, sendLetter } from './hooks.ts'
import { LIFE } from './numbers.ts'
import { findActivePet, findPet, mustNotFight } from './pet.ts'
import { drawPiece, givePiece, setUp } from './pieces.ts'
import { type Life, type Storey, type StoredPet, storedPets } from './records.ts'
import { lookOf, petView } from './views.ts'
import { endWalkIfDue } from './walks.ts'

/** The slots of the pieces that a first room comes with, and where they stand. */
const FIRST_PIECES = [
  ['tapete', 120, 133],
  ['canto', 208, 128],
  ['parede', 70, 42],
] as const

export function drawEgg(random: () => number): Egg {
  const { id: palette, pattern } = pickOne(random, PET_PALETTES)
  // A whole number from 0 up to 2³¹ - 1: a draw of 0.5 gives 1073741824. The later looks of the
  // pet are worked out from it.
  const seed = Math.floor(random() * 2 ** 31)
  return { palette, pattern, seed, shape: pickOne(random, EGG_SHAPES), sparkle: random() < LIFE.sparkle }
}

/**
 * The same egg gives the same pet, since the picks come from a generator seeded by the egg and the
 * colours from its palette. The order of the picks is part of the result: moving one, or adding
 * one in between, changes what existing seeds hatch into.
 */
export function appearanceIn({ seed, palette }: Egg): PetAppearance {
  const random = mulberry32(seed)
  const { base: body, second: accent, shine: light } = paletteById(palette)
  return {
    species: pickOne(random, PET_SPECIES).id,
    body,
    accent,
    light,
    eyes: pickOne(random, PET_EYES),
    mark: pickOne(random, PET_MARKS),
    pattern: pickOne(random, PET_PATTERNS),
  }
}

/**
 * The part of a pet that begins anew. `resetToEgg` assigns it over the old pet, so a field that
 * should be cleared has to be listed here, even as undefined like `found`; a field that isn't
 * listed is kept.
 */
function newLife(app: App): Life {
  const egg = drawEgg(app.random)
  const now = app.clock.now()
  return {
    phase: 'egg',
    name: '',
    canRename: true,
    egg,
    appearance: appearanceIn(egg),
    taps: 0,
    xp: 0,
    needs: { health: 100, hunger: 35, energy: 85, happiness: 70, fun: 60 },
    sleeping: false,
    hpPct: 100,
    mpPct: 100,
    fainted: false,
    advancedAt: now,
    caredAt: now,
    readyAt: {},
    walkUntil: null,
    bringsNothing: false,
    pest: null,
    boost: null,
    found: undefined,
  }
}

/**
 * Builds new objects at each call, and copies the default camera, so that storeys don't share
 * their view or mailbox.
 */
export const newStorey = (design: string): Storey => ({
  placed: [],
  floor: null,
  wall: null,
  size: 0,
  view: { ...DEFAULT_ROOM_CAMERA },
  mailbox: { x: 26, y: 142, flip: false, design },
})

/**
 * Stores a new pet in the egg phase and returns that same object, which callers may go on
 * changing. It takes the place of a pet already stored for this user.
 */
export function layEgg(app: App, userId: string): StoredPet {
  openPurse(app, userId, LIFE.coins)
  const pet: StoredPet = {
    ...newLife(app),
    userId,
    accessories: [],
    inventory: [],
    furniture: [],
    bag: {},
    luxury: { owned: [], trail: null, frame: null, callPet: false },
    room: null,
    storeys: [newStorey(pickOne(app.random, MAILBOX_DESIGNS).id)],
    at: 0,
    homeStorey: 0,
    buildingUntil: 0,
    daily: { day: 0, counts: {} },
    had: new Set(),
    ruptureSeen: true,
  }
  storedPets(app).set(userId, pet)
  return pet
}

/** Purse, house, furniture, accessories and bag stay. */
export function resetToEgg(app: App, pet: StoredPet): void {
  // Comes first, so a refused reset leaves the pet untouched.
  mustNotFight(app, pet)
  // Changed in place: the stored object stays the same one, and references to it remain valid.
  // Listeners run afterwards and already see the egg.
  Object.assign(pet, newLife(app))
  for (const listener of petHooks(app).onReset) listener(pet)
}

/**
 * Runs once in a house's life: it sets `room`, which a reset keeps, and the name route calls it
 * only while there is none. A pet that hatches again therefore gets no second set of first pieces.
 */
function moveIn(app: App, pet: StoredPet): void {
  pet.room = pickOne(app.random, ROOM_KINDS).id
  pet.buildingUntil = app.clock.now() + LIFE.buildingMs
  // One common piece that isn't ugly is drawn for each slot. There must be one to draw, and
  // `givePiece` must append it, since `at(-1)` picks it up to be set in place.
  for (const [slot, x, y] of FIRST_PIECES) {
    givePiece(
      app,
      pet,
      drawPiece(app, pet, 'comum', { furniture: (item) => item.slot === slot && !item.ugly })!,
    )
    setUp(pet.storeys[0], pet.furniture.at(-1)!, x, y)
  }
  sendLetter(app, pet.userId, 'intro')
}

export function life(app: App): void {
  const { routes } = app
  // Whoever has no pet yet gets an egg with the first request that needs one.
  const petOf = (userId: string) => findPet(app, userId) ?? layEgg(app, userId)

  routes.get('/pets/@me', ({ me, session }): Pet => {
    const pet = petOf(me.id)
    // A walk that is over is settled before the listeners run and the record is built, so both see
    // the pet at home.
    const returned = endWalkIfDue(app, pet)
    if (pet.phase === 'active') for (const listener of petHooks(app).onLoad) listener(pet)
    const { found } = pet
    // Read and then cleared, so a find is in one answer and not in the next.
    pet.found = undefined
    const record = { ...petView(app, pet), found, returned }
    // Told once, and perhaps to a computer that nobody sits at.
    if (found || returned) app.gateway.send(me.id, 'PET_SYNC', record, session)
    return record
  })

  // The owner's other windows follow.
  app.onChange.push(({ me, session }, path) => {
    const pet = path.startsWith('/pets/@me/') && findActivePet(app, me.id)
    if (pet) app.gateway.send(me.id, 'PET_SYNC', () => petView(app, pet), session)
  })

  routes.get('/pets/look/:user', ({ params }) => {
    const pet = findActivePet(app, params.user)
    return pet ? lookOf(pet) : null
  })

  routes.post('/pets/@me/taps', ({ me, body }) => {
    const { total } = check(petTapsSchema, body)
    const pet = petOf(me.id)
    if (pet.phase === 'egg') {
      // The client sends its total, not single taps, so requests may repeat or overtake each
      // other: after 5, a late 3 leaves 5. The upper bound makes the exact comparison below work
      // even if the total overshoots.
      pet.taps = Math.min(Math.max(pet.taps, total), LIFE.taps)
      if (pet.taps === LIFE.taps) pet.phase = 'hatched'
    }
    return petView(app, pet)
  })

  routes.post('/pets/@me/introduce', ({ me }) => {
    const pet = petOf(me.id)
    if (pet.phase === 'egg') throw new Failure(409, 'O ovo ainda não chocou')
    // In later phases nothing changes, so asking twice gives the same pet.
    if (pet.phase === 'hatched') pet.phase = pet.name ? 'active' : 'naming'
    return petView(app, pet)
  })

  routes.put('/pets/@me/name', ({ me, body }) => {
    const { name } = check(petNameSchema, body)
    const pet = petOf(me.id)
    if (pet.phase === 'naming') {
      // The first name doesn't touch `canRename`, so the one later change is still open. `caredAt`
      // starts from here, not from the laying of the egg.
      Object.assign(pet, { name, phase: 'active', caredAt: app.clock.now() })
      if (!pet.room) moveIn(app, pet)
    } else if (pet.phase !== 'active') {
      throw new Failure(409, 'Conheça seu mascote antes de dar um nome a ele')
    } else if (name !== pet.name) {
      // The same name again is a request whose answer was lost: it must not use up the one change.
      if (!pet.canRename) throw new Failure(409, 'O nome só pode ser trocado uma vez')
      Object.assign(pet, { name, canRename: false })
      roomChanged(app, pet)
    }
    return petView(app, pet)
  })
}
