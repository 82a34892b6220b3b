/*
 * Drives the battle store through pushed updates, HTTP answers and polls, and checks which of them
 * may change the view, the event queue or the waiting challenge. The tests set replies by method
 * and path, call the actions and read useBattle directly. Most of the rules concern order: updates
 * carry a seq, an answer may be older than what is already shown, and a screen that was closed
 * must stay closed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ApiError, networkError } from '#core/net/errors.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import type { BattleEvent, BattleView } from '#shared/battle/records.ts'
import { testProfile } from '../../../../test/battle-profile.ts'
import { toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { battleActions, pollBattle } from './actions.ts'
import { putPet, usePet } from '../state/store.ts'
import { closeBattle, loadProfile, onPetBattle, openBattle, showHeldBattle, useBattle } from './store.ts'

let battles = 0
/** The store remembers the last update beyond a test, so each has a battle of its own. */
const newBattle = (more: Partial<BattleView> = {}) =>
  ({
    ...{ id: `b${++battles}`, phase: 'fighting', turn: 0, deadline: 'a', you: 0, sides: [{ stage: 1 }, {}] },
    ...more,
  }) as BattleView
const event = (text: string) => ({ k: 'use', text, hp: [9, 9], mp: [9, -1] }) as BattleEvent
/**
 * The texts in order are enough to see which events were applied and how often.
 */
const queued = () => useBattle.getState().queue.map(({ text }) => text)

beforeEach(() => {
  enter()
  useBattle.setState({ profile: null, view: null, queue: [], invites: [], waiting: null })
})

test('updates are applied once, and the end of a battle always', () => {
  answer({})
  const view = newBattle()
  // The screen was opened by an answer, so the first update joins what it plays.
  openBattle(view)
  onPetBattle({ view, seq: 2, events: [event('um')] })
  // The same seq again must be dropped, while seq 3 after it is accepted.
  onPetBattle({ view, seq: 2, events: [event('um')] })
  onPetBattle({ view: { ...view, turn: 1 }, seq: 3, events: [event('dois')] })
  expect(queued()).toEqual(['um', 'dois'])
  // The final update has seq 1, lower than the 3 already applied, and still counts; its repeat
  // must not queue "fim" a second time.
  for (let times = 0; times < 2; times++)
    onPetBattle({ view: { ...view, phase: 'over' }, seq: 1, events: [event('fim')] })
  expect(useBattle.getState().view?.phase).toBe('over')
  expect(queued()).toEqual(['um', 'dois', 'fim'])
  // Another battle has its own numbering, so seq 1 is new here, and its events replace the queue
  // left by the old one.
  onPetBattle({ view: newBattle(), seq: 1, events: [event('outra')] })
  expect(queued()).toEqual(['outra'])
})

test('news of a watched battle opens no screen that was closed', () => {
  answer({})
  const view = newBattle({ spectator: true })
  // While a request to watch is loading, a spectator update may open the screen. Once that is
  // cleared, seq 2 is still news, yet after closeBattle it must not bring the view back.
  useBattle.setState({ spectateLoading: 'Bruno' })
  onPetBattle({ view, seq: 1, events: [] })
  useBattle.setState({ spectateLoading: null })
  expect(useBattle.getState().view).toBe(view)
  closeBattle()
  onPetBattle({ view, seq: 2, events: [] })
  expect(useBattle.getState().view).toBeNull()
})

test('an answer never replaces newer news, nor opens a screen that was closed', async () => {
  const view = newBattle()
  // Differs in the deadline and is another object, so toBe tells which of the two the store took.
  const old = { ...view, deadline: 'old' }
  // Runs inside the reply handler before the old view is returned, so the news lands between
  // request and answer. Reassigned below for each case.
  let meanwhile = () => onPetBattle({ view, seq: 1, events: [] })
  answer({
    [`POST /battle/${view.id}/action`]: () => (meanwhile(), old),
    [`GET /battle/${view.id}`]: () => (meanwhile(), old),
    'POST /battle/training': () => (meanwhile(), old),
  })
  // The first update may come before the answer that opens the battle.
  await battleActions.training()
  expect(useBattle.getState().view).toBe(view)
  meanwhile = () => onPetBattle({ view: { ...view, phase: 'over' }, seq: 2, events: [] })
  await battleActions.act(view.id, { k: 'forfeit' })
  expect(useBattle.getState().view?.phase).toBe('over')
  // The screen is closed during the request, so the answer is about a battle that is no longer
  // shown and must be ignored.
  meanwhile = closeBattle
  await battleActions.act(view.id, { k: 'forfeit' })
  expect(useBattle.getState().view).toBeNull()
})

test('a battle that is over is not opened again by the profile', async () => {
  const [over, running] = [newBattle({ phase: 'over' }), newBattle()]
  // Both battles come by the same reply, switched in between, so the phase is what decides whether
  // the profile opens one.
  let active = over
  answer({ 'GET /battle/@me': () => ({ active }) })
  await loadProfile()
  expect(useBattle.getState().view).toBeNull()
  active = running
  await loadProfile()
  expect(useBattle.getState().view).toBe(running)
})

test('a challenge taken up while the line was down opens over no game, and its first news changes nothing', async () => {
  // While a game is showing, the battle is taken into view but held. showsGame returns the
  // function that ends the game, and showHeldBattle then releases the screen; the seq 1 update
  // after it must not hold it again.
  const endGame = showsGame('call')
  const active = newBattle()
  answer({ 'GET /battle/@me': () => ({ active }) })
  useBattle.setState({ isHeld: false, waiting: { inviteId: '1', name: 'Bruno' } })
  await loadProfile()
  expect(useBattle.getState()).toMatchObject({ view: active, isHeld: true })
  endGame()
  showHeldBattle()
  onPetBattle({ view: active, seq: 1, events: [] })
  expect(useBattle.getState().isHeld).toBe(false)
})

test('who reloads while a battle ends still sees its result, once', async () => {
  const view = newBattle()
  openBattle(view)
  // Copied while the battle is open and written back after the view is cleared, so storage looks
  // as a reload in mid-battle would find it, whatever clearing the view did to it.
  const left = Object.entries(localStorage)
  useBattle.setState({ view: null })
  for (const [key, value] of left) localStorage.setItem(key, value)
  answer({
    'GET /battle/@me': () => ({ active: null }),
    [`GET /battle/${view.id}`]: () => ({ ...view, phase: 'over' }),
  })
  await loadProfile()
  // loadProfile may resolve before the result has been fetched, so the view is polled for.
  await expect.poll(() => useBattle.getState().view).toMatchObject({ id: view.id, phase: 'over' })
  // Closing must also forget the battle, or the second load would show the result again.
  closeBattle()
  await loadProfile()
  expect(useBattle.getState().view).toBeNull()
})

// Of these errors just the 404 says that the battle is gone. After a network error or a 502 it may
// still be running, so the view is kept. No case may raise a toast.
test.each([
  ['an unreachable server', networkError(), true],
  ['a troubled server', new ApiError(502, 'HTTP_ERROR', ''), true],
  ['a battle that is gone', new ApiError(404, 'NOT_FOUND', ''), false],
])('%s: the battle stays open is %s', async (_, error, stays) => {
  const view = newBattle()
  answer({ [`GET /battle/${view.id}`]: () => Promise.reject(error) })
  openBattle(view)
  await pollBattle()
  expect(useBattle.getState().view !== null).toBe(stays)
  expect(toasts()).toEqual([])
})

test('a pet that a battle has made evolve shows it when the battle is closed', () => {
  answer({})
  // The stored pet is already at stage 2, while the user's side in the battle, index 0, still has
  // stage 1; these two give the evolution from 1 to 2 on closing.
  putPet(testPet({ stage: 2 }))
  openBattle(newBattle({ phase: 'over' }))
  closeBattle()
  expect(usePet.getState().evolving).toEqual({ from: 1, to: 2 })
})

test('a poll brings only news, and nothing while events wait', async () => {
  const view = newBattle()
  // A copy with equal content. The store must keep the object it has, which toBe checks.
  let polled = { ...view }
  answer({ [`GET /battle/${view.id}`]: () => polled })
  openBattle(view)
  await pollBattle()
  expect(useBattle.getState().view).toBe(view)
  polled = { ...view, turn: 1 }
  // Turn 1 is news, but taking it now would jump ahead of the event still waiting to be played.
  // The same poll is accepted once the queue is empty.
  useBattle.setState({ queue: [event('um')] })
  await pollBattle()
  expect(useBattle.getState().view).toBe(view)
  useBattle.setState({ queue: [] })
  await pollBattle()
  expect(useBattle.getState().view).toBe(polled)
})

test('a challenge waits for a minute, and the next one for its own', async () => {
  vi.useFakeTimers()
  const ids = ['7', '8']
  answer({ 'POST /battle/invite': () => ({ id: ids.shift() }) })
  await battleActions.challenge('2', 'Bruno')
  expect(toasts()).toEqual(['Desafio de batalha enviado para Bruno. Ele tem 1 minuto para aceitar.'])
  // The second challenge goes out at 30 s. At 89.999 s the first one's timer, due at 60 s, must
  // have left invite 8 alone; 1 ms later the second one's own minute ends.
  vi.advanceTimersByTime(30_000)
  await battleActions.challenge('3', 'Caio')
  vi.advanceTimersByTime(59_999)
  expect(useBattle.getState().waiting).toEqual({ inviteId: '8', name: 'Caio' })
  vi.advanceTimersByTime(1)
  expect(useBattle.getState().waiting).toBeNull()
  onPetBattle({ kind: 'declined', byName: 'Caio' })
  expect(toasts().at(-1)).toBe('Caio recusou o desafio de batalha')
})

test('a purchase whose answer was lost shows in the bag before it can be made again', async () => {
  answer({
    'POST /battle/shop/buy': () => Promise.reject(networkError()),
    'GET /battle/@me': () => testProfile({ items: { potion_s: 1 } }),
  })
  // null tells the caller that the purchase is not confirmed. By then the profile has been loaded
  // again, so a potion that the server did book is already in the bag.
  expect(await battleActions.buy('potion_s', 1)).toBeNull()
  expect(useBattle.getState().profile?.items).toEqual({ potion_s: 1 })
})

test('fewer than four skills fill four slots', async () => {
  const slots: unknown[] = []
  // The comma expression records the slots that were sent and answers with an empty object.
  answer({ 'PUT /battle/@me/skills': (body) => (slots.push(body.slots), {}) })
  await battleActions.equip(['cat_hypno_gaze'])
  expect(slots).toEqual([['cat_hypno_gaze', null, null, null]])
})
