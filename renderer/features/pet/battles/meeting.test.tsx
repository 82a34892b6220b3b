/*
 * Renders the challenge button, the training card, the invitation and the wild encounter card with
 * fake timers and prepared server replies. Besides the texts, the tests check the requests: answer
 * returns the list of calls made, which shows whether a double click sent one or two. The store
 * fields are reset before each test, since the components read the battle state from there and not
 * from props alone.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import type { BattleProfile, BattleView } from '#shared/battle/records.ts'
import { testProfile } from '../../../../test/battle-profile.ts'
import { buttons, click, render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { setServerTime, syncServerTime } from '../state/clock.ts'
import { BattleChallengeButton } from './challenge-button.tsx'
import { BattleRoot } from './screen/battle-root.tsx'
import { onPetBattle, useBattle } from './store.ts'
import { FighterCard } from './tab/fighter-card.tsx'
import { WildEncounterCard } from './wild-encounter-card.tsx'

/**
 * The async advance lets promises settle between timers, and act flushes the renders they cause
 * before the next expectation.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  useBattle.setState({ profile: null, view: null, queue: [], waiting: null, spectateLoading: null })
})

/**
 * Base for the cases below: an empty battleId makes the duel unwatchable, and away set beside it
 * checks that the fight takes precedence over the walk.
 */
const duel = { mode: 'duel', battleId: '5', opponent: 'Rafa' }
test.each([
  ['a pet at home', {}, ['Desafiar para batalha'], ''],
  ['a pet on a walk', { away: true }, [], 'Passeando'],
  [
    'a duel, also on a walk',
    { away: true, fight: duel },
    ['Assistir à batalha de Téo'],
    'Batalhando contra Rafa',
  ],
  ['a duel that nobody can watch', { fight: { ...duel, battleId: '' } }, [], 'Em batalha'],
  ['training', { fight: { ...duel, mode: 'training' } }, [], 'Em treinamento'],
])('a friend with %s', async (_, props, offered, text) => {
  const host = await render(<BattleChallengeButton targetId="4" name="Téo" {...props} />)
  expect(buttons()).toEqual(offered)
  expect(host.textContent).toContain(text)
})

test('one challenge at a time, and every card names who was challenged', async () => {
  const asked = answer({ 'POST /battle/invite': () => ({ id: '1' }) })
  await render(<BattleChallengeButton targetId="4" name="Téo" />)
  await render(<BattleChallengeButton targetId="5" name="Rafa" />)
  const challenge = document.querySelector('button')!
  // Both clicks happen before React can render the button as disabled, so the single request has
  // to come from a guard in the called code, not from the attribute.
  await act(async () => (challenge.click(), challenge.click()))
  expect(asked).toHaveLength(1)
  // Both cards must be disabled and name Téo, though the second one belongs to Rafa, because the
  // waiting challenge is shared.
  const found = [...document.querySelectorAll('button')]
  expect(found.map(({ title, disabled }) => [title, disabled])).toEqual(
    Array(2).fill(['Aguardando Téo responder ao desafio…', true]),
  )
})

test('a double click begins one training, though the battle may take a while to open', async () => {
  const asked = answer({ 'POST /battle/training': () => ({ id: '1', phase: 'countdown' }) })
  await render(<FighterCard pet={testPet()} profile={testProfile()} onOpenShop={() => {}} />)
  // detail counts the clicks as a browser does, 1 and then 2 for a double click.
  for (const detail of [1, 2]) await click('Treinar', 0, detail)
  expect(asked).toHaveLength(1)
})

test.each([
  ['this computer’s clock is wrong', 120_000, 120_000],
  ['the worlds were begun at another time', 0, 300 * 86_400_000],
])('a challenge lasts its minute also where %s', async (_, wrongBy, worldsBehind) => {
  // In the first case the server is 120 s behind this computer and so is the expiry, which by the
  // local clock passed 60 s ago. In the second just the world clock is behind, by 300 days, while
  // expiresAt follows real time. Both must show 60s, so neither clock alone would give the right
  // rest.
  answer({ 'GET /world/clock': () => ({ now: wallTime() - worldsBehind }) })
  await syncServerTime()
  const expiresAt = new Date(wallTime() - wrongBy + 60_000).toISOString()
  onPetBattle({ kind: 'invite', invite: { id: '1', fromName: 'Bruno', fromLevel: 7, expiresAt } })
  await render(<BattleRoot />)
  // The card is already rendered, so this does not change its text. It runs before the expectation
  // so that the clock is put back even if that fails.
  setServerTime(wallTime())
  expect(document.querySelector('.pet-nudge p')?.textContent).toContain('· 60s')
})

test('a wild pet can be answered until its time is up; then the server is asked once a second, in silence', async () => {
  const { appearance } = testPet()
  const meets = (ms: number, items = {}) => ({
    profile: {
      encounter: {
        species: 'coelho',
        appearance,
        level: 7,
        expiresAt: new Date(wallTime() + ms).toISOString(),
      },
      items,
    } as unknown as BattleProfile,
  })
  const asked = answer({
    'GET /battle/@me': () => Promise.reject(new Error('offline')),
    'POST /battle/wild/flee': () => Promise.reject(new Error('Não deu')),
  })
  // 5200 ms are shown as 6s, so the countdown rounds up. The 2 smoke bombs add the third button
  // with its count.
  useBattle.setState(meets(5200, { smoke: 2 }))
  await render(<WildEncounterCard />)
  expect(document.body.textContent).toContain('Nível 7 · 6s para decidir')
  expect(buttons()).toEqual(['Batalhar', 'Fugir', 'Bomba de Fumaça (2)'])
  // The rejected request must show its message once and leave no button disabled, so that the user
  // can still decide.
  await click('Fugir')
  expect(toasts()).toEqual(['Não deu'])
  expect(document.querySelectorAll('button:disabled')).toHaveLength(0)

  // A battle in view hides the card even though the encounter is still in the profile.
  await act(async () => useBattle.setState({ view: { phase: 'countdown' } as BattleView }))
  expect(buttons()).toEqual([])
  await act(async () => useBattle.setState({ view: null }))
  // Counting starts anew here. The first 5.5 s pass the 5.2 s deadline and take the buttons away;
  // over the full 8.5 s three profile requests are made, all rejected, and the toast list does not
  // grow.
  asked.length = 0
  await pass(5500)
  expect(buttons()).toEqual([])
  await pass(3000)
  expect(asked).toEqual(Array(3).fill('GET /battle/@me'))
  expect(toasts()).toEqual(['Não deu'])
})

test('a double click flees once, though the card stays until the profile has come', async () => {
  // The profile request never settles, so the old encounter stays on the card and the second click
  // still finds the button. One POST and one GET are all that may be sent.
  const asked = answer({
    'POST /battle/wild/flee': () => ({}),
    'GET /battle/@me': () => new Promise(() => {}),
  })
  const expiresAt = new Date(wallTime() + 60_000).toISOString()
  const { appearance } = testPet()
  const encounter = { species: 'gato', appearance, level: 7, expiresAt } as const
  useBattle.setState({ profile: testProfile({ encounter }) })
  await render(<WildEncounterCard />)
  for (const detail of [1, 2]) await click('Fugir', 0, detail)
  expect(asked).toEqual(['POST /battle/wild/flee', 'GET /battle/@me'])
})
