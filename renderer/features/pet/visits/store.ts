import { settleNotices } from '#core/alerts/notices.ts'
import { api } from '#core/net/api.ts'
import { errorText, isCancelled } from '#core/net/errors.ts'
import { myId, useSession } from '#core/session/store.ts'
import { newest } from '#core/state/newest.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { RelationAction } from '#shared/pet/relations.ts'
import type { PetFriend, Relation, Trade, Visit, VisitRoom } from '#shared/pet/social.ts'
import { emptyOnSignOut, oneTimer } from '../state/timers.ts'

const ARRIVING_MS = 2000
const PING_MS = 60_000

export interface SocialAct {
  actorId: string
  targetId: string
  action: RelationAction
  /** When it was heard of, on this computer's clock. */
  at: number
}

interface PetSocial {
  /** Null until they have come. */
  friends: PetFriend[] | null
  /** Why they haven't. */
  friendsError: string | null
  /** The visit that the user's pet is on. */
  visit: Visit | null
  /** The visits to the user's room, in order of arrival. */
  guests: Visit[]
  /** The room being looked at. */
  room: VisitRoom | null
  lastSocial: SocialAct | null
  trades: Trade[]
  /** The id of the trade whose window is open. */
  reviewing: string | null
  /** The owner of the pet that is walking in. */
  arriving: string | null
}

export const usePetSocial = createStore<PetSocial>(() => ({
  friends: null,
  friendsError: null,
  visit: null,
  guests: [],
  room: null,
  lastSocial: null,
  trades: [],
  reviewing: null,
  arriving: null,
}))
emptyOnSignOut(usePetSocial)

export const useMyId = (): string => useSession(({ user }) => user?.id ?? '')

export const loadFriends = newest(async () => {
  try {
    usePetSocial.setState({ friends: await api.get('/pets/friends') })
  } catch (error) {
    if (!isCancelled(error)) usePetSocial.setState({ friendsError: errorText(error) })
  }
})

export const loadVisits: () => Promise<void> = newest(async () => {
  const before = usePetSocial.getState()
  const visits = await api.get('/pets/visits/here').catch(() => null)
  if (!visits) return
  const { visit, guests } = usePetSocial.getState()
  // Somebody came or went meanwhile, and this answer may be older than that.
  if (visit !== before.visit || guests !== before.guests) return void loadVisits()
  usePetSocial.setState({
    visit: visits.find(({ visitorId }) => visitorId === myId()) ?? null,
    guests: visits.filter(({ hostId }) => hostId === myId()),
  })
})

/** Only the answer to the last request counts, and none after the room was closed. */
let roomRequests = 0

export async function openRoom(hostId: string): Promise<VisitRoom | null> {
  const request = ++roomRequests
  const room = await api.get(`/pets/rooms/${hostId}`).catch(() => null)
  if (request === roomRequests && (room || usePetSocial.getState().room?.hostId === hostId))
    usePetSocial.setState({ room })
  return room
}

export function closeRoom(): void {
  roomRequests++
  usePetSocial.setState({ room: null })
}

const arrivalTimer = oneTimer()

export function markArriving(userId: string): void {
  usePetSocial.setState({ arriving: userId })
  arrivalTimer(ARRIVING_MS, () => usePetSocial.setState({ arriving: null }))
}

export async function startVisit(hostId: string): Promise<Visit | null> {
  try {
    const visit = await api.post('/pets/visits', { hostId })
    usePetSocial.setState({ visit })
    markArriving(visit.visitorId)
    await openRoom(hostId)
    return visit
  } catch (error) {
    reportError(error)
    // The house may have filled up, or the visit has begun and only its answer was lost.
    if (!isCancelled(error)) void Promise.all([loadVisits(), loadFriends()])
    return null
  }
}

/** Forgets the user's own visit, and the room with it. */
export function dropVisit(id: string): void {
  const { visit, room } = usePetSocial.getState()
  if (visit?.id !== id) return
  usePetSocial.setState({ visit: null })
  if (!room || room.hostId === visit.hostId) closeRoom()
}

export async function endVisit(): Promise<void> {
  const { visit } = usePetSocial.getState()
  if (!visit) return
  dropVisit(visit.id)
  await api.post(`/pets/visits/${visit.id}/end`).catch(() => {})
}

/** The guest goes when the server says so. */
export const sendAway = (visitId: string): Promise<unknown> =>
  api.post(`/pets/visits/${visitId}/end`).catch(loadVisits)

export function patchRelation(userId: string, relation: Relation): void {
  if (relation.loveRequestedBy !== userId) settleNotices('pet_love', userId)
  const patched = <T extends { userId: string }>(record: T): T =>
    record.userId === userId ? { ...record, relation } : record
  const inVisit = (visit: Visit) => ({ ...visit, host: patched(visit.host), visitor: patched(visit.visitor) })
  usePetSocial.setState(({ friends, visit, guests, room }) => ({
    friends: friends && friends.map(patched),
    visit: visit && inVisit(visit),
    guests: guests.map(inVisit),
    room: room && {
      ...room,
      host: patched(room.host),
      guests: room.guests.map((guest) => ({ ...guest, pet: patched(guest.pet) })),
    },
  }))
}

let pingTimer: ReturnType<typeof setInterval> | undefined

// The server ends a visit that it hears nothing of.
usePetSocial.subscribe(({ visit }, before) => {
  if (visit?.id === before.visit?.id) return
  clearInterval(pingTimer)
  if (!visit) return
  const ping = () => void api.post(`/pets/visits/${visit.id}/ping`).catch(() => dropVisit(visit.id))
  pingTimer = setInterval(ping, PING_MS)
})
