/*
 * Tests the diary as a user meets it, with a made-up farm in the store and canned answers in place
 * of the server. One test claims a prize, first refused and then granted; the other opens the
 * trophies and checks who was first.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DIARY_QUESTS } from '#shared/world/farm/diary/quests.ts'
import { buttons, click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { FarmDiary } from './farm-diary.tsx'

// Pets and furniture are drawn as nothing here, since the tests look only at texts and buttons.
vi.mock('#art/pet/pet-figure.tsx', () => ({ PetFigure: () => null }))
vi.mock('#art/room/thumb.tsx', () => ({ FurnitureThumb: () => null }))

beforeEach(() => {
  enter()
  useFarm.setState({ vis: null })
})

const noop = () => {}
const page = () => document.querySelector('[role=tabpanel]')!

// At level 12, with the listed quests claimed, `c2-nivel12` is the only prize left to take. The
// refusal must leave its button in place and show a toast.
test('it opens where a prize waits, and gives it once', async () => {
  // In the first chapter there is only much to do.
  const done = DIARY_QUESTS.filter(
    ({ chapter, id }) => id === 'c1-diario' || id.startsWith('c1-nivel') || chapter > 2,
  )
  const claimed = done.map(({ id }) => id)
  const state = testFarm({ level: 12, claimed })
  const claim = vi.fn((): unknown => ({ err: 'Ainda não' }))
  answer({ 'POST /farm/@me/quests/c2-nivel12/claim': claim })
  farm.put(state)
  await render(<FarmDiary onClose={noop} />)
  const prizes = () => buttons('.diary-quests button')
  expect(prizes()).toHaveLength(1)
  const [prize] = prizes()
  await click(prize)
  await settle()
  expect([toasts(), prizes()]).toEqual([['Ainda não'], [prize]])
  // From now on the same route answers with a farm where the quest is claimed, so its button has
  // to go.
  claim.mockReturnValue({ ...state, claimed: [...claimed, 'c2-nivel12'] })
  await click(prize)
  await settle()
  expect(prizes()).toEqual([])
})

test('of what exists only once it tells who was first', async () => {
  const asked = answer({
    'GET /farm/firsts': () => ({
      firsts: { 'coroa-colono': { mine: false, name: 'Bruno' }, 'asas-trigo': { mine: true, name: 'Ana' } },
    }),
  })
  farm.put(testFarm({ trophies: ['chapeu-furado'] }))
  await render(<FarmDiary onClose={noop} />)
  // The tab's name is all its texts run together. It counts 1 of 38 from the farm's own list,
  // while the page counts 2, because `asas-trigo` is the user's by the server's answer.
  await click('TroféusColeção da Fazenda1/38 feitos')
  await settle()
  expect(asked).toEqual(['GET /farm/firsts'])
  expect(page().textContent).toContain('2 de 38.')
  expect([...page().querySelectorAll('[data-locked]')].map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('Bruno chegou primeiro'),
  ])
})
