/*
 * Checks that the flowers leave room for the eggs, and that eggs can be picked only when the
 * meadow allows it. The two belong together through the eggs' places, which the flowers know in
 * units and the row of eggs in percent.
 */
import { expect, test, vi } from 'vitest'
import type { Egg } from '#shared/pet/egg.ts'
import { buttons, click, render } from '../../../../../test/dom.tsx'
import { EggMeadow } from './egg-meadow.tsx'
import { meadowFlowers } from './flowers.ts'

// The meadow is 1600 wide, so 384, 800 and 1216 are the eggs' 24, 50 and 76 percent.
test('the field is the same each time, and no flower hides an egg', () => {
  const flowers = meadowFlowers()
  expect(flowers).toHaveLength(64)
  expect(meadowFlowers()).toEqual(flowers)
  const hiding = flowers.filter(
    ({ x, y }) => y > 130 && y < 330 && [384, 800, 1216].some((egg) => Math.abs(x - egg) < 110),
  )
  expect(hiding).toEqual([])
})

test('an egg is picked once the eggs can be, and the others step back', async () => {
  const egg: Egg = { palette: 'broto', shape: 'classico', seed: 1, pattern: 'spots', sparkle: false }
  const eggs = [
    { id: 'own', egg, name: 'Pipoca' },
    { id: 'other', egg },
  ]
  const onPick = vi.fn()
  const row = { eggs, onPick, u: 100, state: 'done', selected: 'own', onHover: () => {} } as const

  const early = await render(<EggMeadow {...row} interactive={false} />)
  expect(buttons()).toEqual(['Ovo de Pipoca: recomeçar juntos', 'Ovo desconhecido'])
  expect([...early.querySelectorAll('button')].map(({ className }) => className)).toEqual([
    'meadow-egg picked mine',
    'meadow-egg dim',
  ])
  await click('Ovo desconhecido')
  expect(onPick).not.toHaveBeenCalled()
  // Both rows have the same labels; the first must go before the next click looks for one.
  early.remove()

  await render(<EggMeadow {...row} interactive />)
  await click('Ovo desconhecido')
  expect(onPick.mock.calls).toEqual([['other']])
})
