/*
 * Runs visits between the farms of neighbours, from the first request to the end of the stay. A
 * request becomes an accepted Ask either at once, when the farm takes guests by itself, or through
 * the owner's answer; entering uses it up and puts the guest in the owner's room. From then on
 * presence in that room decides who is a guest, and the rights map whether they may work. What
 * guests do runs through play against the owner's farm, and a listener on farm changes passes the
 * new state to the others.
 */
import {
  farmVisitAnswerSchema,
  farmVisitAskSchema,
  farmVisitAutoSchema,
  farmVisitDonateSchema,
  farmVisitKickSchema,
  farmVisitPermSchema,
  tileSchema,
} from '#shared/protocol/requests/farm.ts'
import { clampToArea } from '#shared/world/area-map.ts'
import { buildBlocks } from '#shared/world/farm/land/footprints.ts'
import { isFarmTool } from '#shared/world/farm/tools.ts'
import { FARM_CHEST } from '#shared/world/farm/land/map.ts'
import type { FarmVisitEvent, VisitCandidate } from '#shared/world/farm/visits.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { FarmPermission, WorldRoom } from '#shared/world/room.ts'
import { type App, areaState } from '../../core/app.ts'
import { check, found } from '../../core/failure.ts'
import { presenceOf, publicUser } from '../../people/people.ts'
import { activePet, findActivePet } from '../../pets/pet.ts'
import { areNeighbours, isPlayed } from '../../pets/social/neighbours.ts'
import {
  leaveRoom,
  mapOf,
  moveWithin,
  nameOf,
  peopleIn,
  placeOf,
  positionOf,
  putInRoom,
  tellRoom,
} from '../rooms.ts'
import { store } from './bag.ts'
import { tendingActions } from './barn.ts'
import { farmStateOf, findFarm, onFarmChange, play } from './farms.ts'
import { fieldActions } from './field.ts'
import { VISIT_MS } from './numbers.ts'
import { farmView } from './record.ts'
import { type Action, type Actions, mustBeNear, refuse, takes } from './turn.ts'

/** A guest's latest request. */
interface Ask {
  ownerId: string
  until: number
  /**
   * False while the owner has yet to answer, true once the guest may enter. The answer route takes
   * only the first kind and the enter route only the second, so neither step can be skipped.
   */
  isAccepted: boolean
}

/**
 * Keyed by the guest, so a new request replaces the earlier one, whichever farm that was for.
 */
const asks = areaState(() => new Map<string, Ask>())
/**
 * Keyed by the guest alone, not by farm. Nothing is removed when a visit ends; entering sets the
 * entry back to 'view'.
 */
const rights = areaState(() => new Map<string, FarmPermission>())

const tell = (app: App, userId: string, event: FarmVisitEvent) =>
  app.gateway.send([userId], 'FARM_VISIT', event)

const rightOf = (app: App, guestId: string) => rights(app).get(guestId) ?? 'view'

/** The owner of the farm on which somebody is a guest. */
function hostOf(app: App, guestId: string): string {
  const place = placeOf(app, guestId)
  // On one's own farm one is no guest, so the owner is refused here just like somebody who is
  // elsewhere.
  if (place?.area !== 'fazenda' || place.owner === guestId) throw refuse('A visita já terminou')
  return place.owner
}

const guestsOf = (app: App, ownerId: string) =>
  peopleIn(app, { area: 'fazenda', owner: ownerId }).filter((userId) => userId !== ownerId)

/** What the room tells of a visit. */
export function visitNews(app: App, readerId: string): Pick<WorldRoom, 'host' | 'guests'> {
  // A guest learns only their own right; the owner gets the list of guests with the right of each.
  if (placeOf(app, readerId)!.owner !== readerId) return { host: { perm: rightOf(app, readerId) } }
  const guests = guestsOf(app, readerId).map((userId) => ({
    userId,
    name: nameOf(app, userId),
    avatarUrl: publicUser(app, userId).avatarUrl,
    perm: rightOf(app, userId),
  }))
  return guests.length ? { guests } : {}
}

/**
 * Gives nothing unless the two are neighbours, the other has an active pet, and somebody or
 * something can let the asker in: the owner being online, or a farm that accepts by itself. The
 * list of friends and the ask route both use it, so they agree on who can be visited.
 */
function candidate(app: App, askerId: string, userId: string): VisitCandidate | undefined {
  const pet = areNeighbours(app, askerId, userId) && findActivePet(app, userId)
  if (!pet) return
  const online = presenceOf(app, userId).status !== 'offline'
  const auto = findFarm(app, userId).isOpen || isPlayed(app, userId)
  if (!online && !auto) return
  const { avatarUrl } = publicUser(app, userId)
  return { userId, name: nameOf(app, userId), avatarUrl, petName: pet.name, online, auto }
}

/**
 * Overwrites the guest's request with an accepted one whose time starts anew, then tells them to
 * go. They are not moved here: their own call to enter does that, and has to come before the time
 * is up.
 */
function accept(app: App, guestId: string, ownerId: string): void {
  asks(app).set(guestId, { ownerId, until: app.clock.now() + VISIT_MS, isAccepted: true })
  tell(app, guestId, { kind: 'go', ownerId, name: nameOf(app, ownerId) })
}

/** Gives a guest's whole stack to the chest beside the house. */
const donate = takes(farmVisitDonateSchema, (turn, { i }) => {
  mustBeNear(turn, FARM_CHEST)
  const { app, farm, helper, now } = turn
  const { bag } = helper!
  const { id, n, q } = found(bag[i], 'Essa vaga já está vazia')
  // Tools and the 'diario' never leave the guest's bag this way.
  if (isFarmTool(id) || id === 'diario') throw refuse('Isso fica com você')
  if (store(farm.chests[0].slots, id, n, q) < n) throw refuse('O baú do dono está cheio')
  // The slot is emptied only once the chest has taken all n, so a refusal for a full chest comes
  // before this line.
  bag[i] = null
  tell(app, farm.userId, { kind: 'gift', name: nameOf(app, helper!.userId), item: id, n })
  return { mine: farmView(helper!, now) }
})

/** A guest works on one tile at a time. */
const onTile = (action: Action) => takes(tileSchema, action)

/**
 * The keys become the last part of the route paths below, so renaming one changes the address that
 * clients call.
 */
const HELP: Actions = {
  harvest: onTile(fieldActions.harvest),
  water: onTile(fieldActions.water),
  ...tendingActions,
}

export function visits(app: App): void {
  const { routes } = app

  // Checks the place first and the right second, on each call, so a right taken back by the owner
  // counts from the next action on.
  function help(guestId: string, action: Action, body: unknown): object {
    const ownerId = hostOf(app, guestId)
    if (rightOf(app, guestId) !== 'help') throw refuse('O dono ainda não deixou você ajudar: só olhe')
    return play(app, guestId, action, body, ownerId)
  }
  function guestOf(ownerId: string, userId: string): void {
    if (!guestsOf(app, ownerId).includes(userId)) throw refuse('Essa pessoa já foi embora')
  }

  // Those who are online come first. The sort is stable, so within each half the order of the
  // accounts stays.
  routes.get('/farm/visit/friends', ({ me }) =>
    [...app.data.accounts.keys()]
      .flatMap((userId) => candidate(app, me.id, userId) ?? [])
      .sort((a, b) => Number(b.online) - Number(a.online)),
  )
  routes.get('/farm/visit/auto', ({ me }) => ({ auto: findFarm(app, me.id).isOpen }))
  routes.put('/farm/visit/auto', ({ me, body }) => {
    findFarm(app, me.id).isOpen = check(farmVisitAutoSchema, body).auto
  })

  routes.post('/farm/visit/ask', ({ me, body }) => {
    const { ownerId } = check(farmVisitAskSchema, body)
    // The result is not used. Should this throw, no request has been stored and the owner has
    // heard nothing.
    activePet(app, me.id)
    const { auto } = found(candidate(app, me.id, ownerId), 'Essa pessoa não pode receber visitas agora')
    if (auto) accept(app, me.id, ownerId)
    else {
      // Waits for the owner's answer. It also replaces an accepted request the guest had not used
      // yet.
      asks(app).set(me.id, { ownerId, until: app.clock.now() + VISIT_MS, isAccepted: false })
      const { avatarUrl } = publicUser(app, me.id)
      tell(app, ownerId, { kind: 'ask', from: me.id, name: nameOf(app, me.id), avatarUrl })
    }
    return { auto }
  })

  /** Forgets the request unless it has yet to be answered, or used. */
  function useAsk(guestId: string, isAccepted: boolean, ownerId?: string): Ask {
    const ask = asks(app).get(guestId)
    if (
      !ask ||
      ask.isAccepted !== isAccepted ||
      ask.until < app.clock.now() ||
      (ownerId && ownerId !== ask.ownerId)
    )
      throw refuse('Esse pedido de visita já expirou')
    // Deleted before the caller goes on, so one request gives one answer or one entry. At the very
    // millisecond of until it still counts.
    asks(app).delete(guestId)
    return ask
  }

  routes.post('/farm/visit/answer', ({ me, body }) => {
    const { from, ok } = check(farmVisitAnswerSchema, body)
    // Passing the owner's own id keeps anybody else from answering a request that was meant for
    // this farm.
    useAsk(from, false, me.id)
    if (ok) accept(app, from, me.id)
    else tell(app, from, { kind: 'no', name: nameOf(app, me.id) })
  })

  routes.post('/farm/visit/enter', ({ me }) => {
    const { ownerId } = useAsk(me.id, true)
    // Comes before the guest is put in the room, so that visitNews finds 'view' and not a right
    // left over from an earlier visit.
    rights(app).set(me.id, 'view')
    const state = farmStateOf(app, ownerId)
    const room = putInRoom(app, me.id, { area: 'fazenda', owner: ownerId })
    tell(app, ownerId, { kind: 'came', name: nameOf(app, me.id) })
    return { state, room }
  })

  routes.get('/farm/visit/state', ({ me }) => farmStateOf(app, hostOf(app, me.id)))

  routes.post('/farm/visit/perm', ({ me, body }) => {
    const { userId, perm } = check(farmVisitPermSchema, body)
    guestOf(me.id, userId)
    rights(app).set(userId, perm)
    tell(app, userId, { kind: 'perm', perm })
    // The guest has their own event; this one lets the room show the new right, which is part of
    // what visitNews gives.
    tellRoom(app, { area: 'fazenda', owner: me.id })
  })

  routes.post('/farm/visit/kick', ({ me, body }) => {
    const { userId } = check(farmVisitKickSchema, body)
    guestOf(me.id, userId)
    leaveRoom(app, userId)
    tell(app, userId, { kind: 'end', text: `${nameOf(app, me.id)} encerrou a visita` })
  })

  // Needs only that the giver is a guest: unlike the actions in HELP it does not pass through
  // help, so 'view' is enough.
  routes.post('/farm/visit/donate', ({ me, body }) =>
    play<{ mine: FarmState }>(app, me.id, donate, body, hostOf(app, me.id)),
  )
  for (const [path, action] of Object.entries(HELP))
    routes.post(`/farm/visit/${path}`, ({ me, body }) => help(me.id, action, body))

  onFarmChange(app).push((ownerId, workerId) => {
    const guests = guestsOf(app, ownerId)
    if (!guests.length) return
    const state = farmStateOf(app, ownerId)
    // An owner who did the work themselves is not sent the state here, and the guest who did it is
    // skipped in the loop below.
    if (workerId !== ownerId) app.gateway.send([ownerId], 'PET_FX', state)
    for (const guest of guests) {
      if (guest !== workerId) tell(app, guest, { kind: 'state', state })
      // Nobody can walk out of a building that was put up around them.
      const at = positionOf(app, placeOf(app, guest)!)
      if (state.builds.some((build) => buildBlocks(build, at)))
        moveWithin(app, guest, clampToArea(mapOf(app, placeOf(app, guest)!), at))
    }
  })
}
