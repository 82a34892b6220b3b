/*
 * Checks the playback steps as pure functions, on a bare view and with a clock that is just a
 * number starting at 0. Events go through `playEvent` one after another, and the tests read
 * floaters, pulses, banner and end times from the state that comes out.
 */
import { expect, test } from 'vitest'
import type { BattleEvent, BattleView } from '#shared/battle/records.ts'
import { nextEnd, openPlayback, passTo, type Playback, playEvent } from './playback.ts'

const side = { hp: 50, maxHp: 100, mp: 20, types: ['gelo'] }
/**
 * Side 0 is the reader, so its mp of 20 is what playback opens with. The cast allows a view with
 * only the fields used here.
 */
const view = { you: 0, sides: [side, { ...side, mp: null }] } as unknown as BattleView
type Event = Partial<BattleEvent> & { k: BattleEvent['k'] }

/**
 * The event is spread last, so a test can replace the default text, hp or mp.
 */
const play = (played: Playback, event: Event, { now = 0, waiting = 0 } = {}) =>
  playEvent(played, { text: 'x', hp: [50, 40], mp: [12, -1], ...event }, { now, waiting, you: 0 })
/**
 * Folds the events over one state, so a later one sees what the earlier left behind, such as the
 * actor.
 */
const played = (...events: Event[]) =>
  events.reduce((before, event) => play(before, event), openPlayback(view))
const floats = ({ floaters }: Playback) => floaters.map(({ side, text, tone }) => `${side} ${tone} ${text}`)

test.each<[string, Event, string[], string | null]>([
  ['a critical blow', { k: 'hit', side: 1, dmg: 9, crit: true }, ['1 crit -9', '1 crit Crítico!'], 'crit'],
  ['a strong one', { k: 'hit', side: 1, dmg: 9, eff: 'super' }, ['1 dmg -9', '1 eff Super efetivo!'], 'hit'],
  ['no damage', { k: 'hit', side: 1, dmg: 0, eff: 'immune' }, ['1 info Sem efeito'], 'hit'],
  ['a heal without a number', { k: 'heal', side: 1 }, ['1 heal Cura'], 'heal'],
  ['a lowered stat', { k: 'buff', side: 1, stat: 'def', amount: -15 }, ['1 down Defesa'], 'buff'],
  ['a raised one', { k: 'buff', side: 1 }, ['1 up Reforço'], 'buff'],
  ['the end of a condition', { k: 'statusEnd', side: 1, status: 'sleep' }, ['1 info Sono passou'], null],
  ['nobody concerned', { k: 'hit', dmg: 9 }, [], null],
])('%s shows over its fighter', (_, event, texts, pulse) => {
  const after = played(event)
  expect(floats(after)).toEqual(texts)
  expect(after.fx[1].kind).toBe(pulse)
})

// Side 0 has just used a skill, and all three forms land on side 1: a miss that names the actor is
// flipped, one that names the other side is kept, and one without a side falls to the reader's
// foe.
test.each<[Event, string]>([
  [{ k: 'miss', side: 0 }, '1 miss Errou!'],
  [{ k: 'miss', side: 1 }, '1 miss Errou!'],
  [{ k: 'miss' }, '1 miss Errou!'],
])('a miss is told over whoever was attacked', (miss, text) => {
  expect(floats(played({ k: 'use', side: 0 }, miss))).toEqual([text])
})

test('turns are announced until a skill has been used', () => {
  expect(played({ k: 'turn' }).banner?.text).toBe('x')
  expect(played({ k: 'use', side: 0 }, { k: 'turn' }).banner).toBeNull()
})

// The hurry starts above four: with 4 waiting the line holds 1200, with 5 only 700. An empty text
// holds 250 even then.
test('an event holds as long as its line needs, and less while many wait', () => {
  const first = openPlayback(view)
  expect(play(first, { k: 'turn' }, { waiting: 4 }).holdsUntil).toBe(1200)
  expect(play(first, { k: 'turn' }, { waiting: 5 }).holdsUntil).toBe(700)
  expect(play(first, { k: 'turn', text: '' }, { waiting: 5 }).holdsUntil).toBe(250)
})

test("everything passes in its time, and the foe's mana stays unknown", () => {
  // The reader's entry in `mp` is -1, which keeps the 20 from before; the 5 of the other side is
  // not taken over.
  let after = play(openPlayback(view), { k: 'hit', side: 1, dmg: 3, mp: [-1, 5] })
  expect([after.hp, after.mp]).toEqual([[50, 40], 20])
  const ends: number[] = []
  while (nextEnd(after) < Infinity) {
    ends.push(nextEnd(after))
    after = passTo(after, nextEnd(after))
  }
  // First the hold ends, at 1200, then the floater of the damage, at 1700.
  expect(ends).toEqual([1200, 1700])
  expect(after).toMatchObject({ holdsUntil: null, floaters: [] })
})
