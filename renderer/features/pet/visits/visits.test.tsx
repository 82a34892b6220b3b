import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { addNotice } from '#core/alerts/notices.ts'
import { useSession } from '#core/session/store.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import type { Relation, RoomPet, Visit } from '#shared/pet/social.ts'
import { buttons, click, render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { putPet } from '../state/store.ts'
import { onPetRelation, onPetVisit, onPetVisitEnd } from './events.ts'
import { greetingKey, pairPositions, RELATION_LABELS, spreadPositions } from './relations.ts'
import { loadVisits, usePetSocial } from './store.ts'
import { PetVisitPanel } from './visit-panel.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))
const fail = () => Promise.reject(new Error('offline'))

const pet = testPet() as ActivePet
const left = { carinho: 5, jogar: 5, ofender: 3 }
const relation: Relation = {
  level: 'amigos',
  score: 0,
  love: false,
  lovePoints: 0,
  loveRequestedBy: null,
  left,
}
const mine: RoomPet = { ...pet, userId: ana.id, away: false, relation: null }
const theirs: RoomPet = { ...mine, userId: bruno.id, name: 'Nevasca', relation }
const visit: Visit = { id: '1', hostId: bruno.id, visitorId: ana.id, host: theirs, visitor: mine }
const guest: Visit = { id: '2', hostId: ana.id, visitorId: bruno.id, host: mine, visitor: theirs }

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  putPet(pet)
  usePetSocial.setState({ visit: null, guests: [], room: null, friends: null })
})

test.each(['bramblin', 'melhores'])('the closest friendship shows by both of its names: %s', (name) => {
  const close = { level: name } as Relation
  expect([RELATION_LABELS[name], greetingKey(close), pairPositions(close)]).toEqual([
    'Bramblo',
    'visit_best',
    [41, 61],
  ])
})

test('pets spread evenly around the middle', () => {
  expect([1, 2, 5].map(spreadPositions)).toEqual([[50], [39, 61], [16, 33, 50, 67, 84]])
})

test('a room that fails to load can be left, which ends the pings', async () => {
  const asked = answer({
    [`GET /pets/rooms/${bruno.id}`]: fail,
    'GET /pets/visits/here': fail,
    'GET /pets/friends': fail,
  })
  const posts = () => asked.filter((request) => request.startsWith('POST'))
  onPetVisit(visit)
  await render(<PetVisitPanel pet={pet} openTab={() => {}} />)
  await pass(60_000)
  await click('Ir embora')
  await pass(120_000)
  expect(posts()).toEqual(['POST /pets/visits/1/ping', 'POST /pets/visits/1/end'])
  expect(buttons()).toContain('Abrir')
})

test('friends who could not be read are not told as none', async () => {
  let friends: () => unknown = fail
  answer({ 'GET /pets/friends': () => friends(), 'GET /pets/visits/here': () => [] })
  const page = await render(<PetVisitPanel pet={pet} openTab={() => {}} />)
  await pass()
  expect(page.textContent).toContain('offline')
  expect(page.textContent).not.toContain('Nenhum amigo com mascote')
  friends = () => []
  await click('Tentar de novo')
  await pass()
  expect(page.textContent).toContain('Nenhum amigo com mascote')
})

test('who is sent away sees at once that the house has a place more', async () => {
  let inRoom = 5
  answer({
    'GET /pets/friends': () => [{ userId: bruno.id, relation, away: false, inRoom, fight: null }],
    [`GET /pets/rooms/${bruno.id}`]: fail,
    'GET /pets/visits/here': () => [visit],
  })
  onPetVisit(visit)
  await render(<PetVisitPanel pet={pet} openTab={() => {}} />)
  await pass()
  inRoom = 4
  act(() => onPetVisitEnd({ id: visit.id, hostId: bruno.id, expelled: true }))
  await pass()
  expect(document.querySelector('.friend-house p')?.textContent).toBe('4 de 5 na casa')
})

test('a failed ping ends the visit', async () => {
  answer({ 'POST /pets/visits/1/ping': fail })
  onPetVisit(visit)
  await pass(60_000)
  expect(usePetSocial.getState().visit).toBeNull()
})

test('a list of visits from before a guest left doesn’t bring them back', async () => {
  const lists = [[guest], []]
  answer({ 'GET /pets/visits/here': () => lists.shift() })
  onPetVisit(guest)
  const loading = loadVisits()
  onPetVisitEnd({ id: guest.id, hostId: ana.id, expelled: true })
  await loading
  expect(usePetSocial.getState().guests).toEqual([])
  expect(toasts()).toEqual([`Nevasca veio visitar ${pet.name}!`])
})

test.each<[Partial<Relation>, Partial<Relation>, string[]]>([
  [{}, { loveRequestedBy: bruno.id }, ['Pediram o seu mascote em namoro!']],
  [{ loveRequestedBy: ana.id }, { love: true }, ['Pedido de namoro aceito!']],
  [{ loveRequestedBy: ana.id }, {}, ['O pedido de namoro foi recusado']],
  [{ love: true }, { love: true }, []],
])('a relation that goes from %j to %j', (before, after, told) => {
  const friend = {
    userId: bruno.id,
    relation: { ...relation, ...before },
    away: false,
    inRoom: 1,
    fight: null,
  }
  usePetSocial.setState({ friends: [friend] })
  onPetRelation({ userId: bruno.id, relation: { ...relation, ...after } })
  expect(toasts()).toEqual(told)
})

test('who has answered a courtship has read its notice', () => {
  answer({})
  addNotice({ id: '1', type: 'pet_love', data: { userId: bruno.id }, readAt: null, createdAt: '' })
  const unread = [bruno.id, null].map((loveRequestedBy) => {
    onPetRelation({ userId: bruno.id, relation: { ...relation, loveRequestedBy } })
    return useSession.getState().unreadNotifications
  })
  expect(unread).toEqual([1, 0])
})
