import { expect, test } from 'vitest'
import type { LuxuryTrail } from '#shared/pet/luxury.ts'
import { testWalker } from '../../../../../test/world.ts'
import { createPrints } from './prints.ts'

const STEP = 16

const walkerAt = (x: number, trail?: LuxuryTrail, userId = '1') =>
  testWalker({ userId, trail, x, y: 0, tx: x, ty: 0 })

test('feet take turns every 16 units, and a jump leaves none', () => {
  const printsAt = createPrints(() => 0)
  for (let x = 0; x <= 100; x++) printsAt([walkerAt(x, 'ouro')], x, 0, STEP)
  const { prints } = printsAt([walkerAt(300, 'ouro')], 100, 0, STEP)
  expect(prints.map(({ x, side }) => x * side)).toEqual([16, -32, 48, -64, 80, -96])
})

test('each kind fades in its own time, and only the newest 260 stay', () => {
  const printsAt = createPrints(() => 0)
  const walk = (x: number, now: number) =>
    printsAt([walkerAt(x, 'ouro'), walkerAt(x, 'brilho', '2'), walkerAt(x, undefined, '3')], now, 0, STEP)
      .prints
  walk(0, 0)
  expect(walk(STEP, 100).map(({ kind }) => kind)).toEqual(['ouro', 'brilho'])
  expect(walk(STEP, 2501).map(({ kind }) => kind)).toEqual(['ouro'])
  for (let n = 2; n < 140; n++) walk(n * STEP, 3000)
  const prints = walk(140 * STEP, 3000)
  expect([prints.length, prints[0].x]).toEqual([260, 11 * STEP])
})
