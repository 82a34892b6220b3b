import { expect, test } from 'vitest'
import { useWorld } from '#features/pet/world/index.ts'
import { BARN_FEEDER } from '#shared/world/farm/land/interiors.ts'
import { settle, toasts } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { testRoom, testWalker } from '../../../../../test/world.ts'
import { clickHotspot } from './clicks.ts'

test('a double click fills the feeder once, and no refusal follows', async () => {
  enter()
  const { x, y } = BARN_FEEDER
  useWorld.setState({ room: testRoom('fazenda', testWalker({ x, y, tx: x, ty: y })) })
  let isFull = false
  const asked = answer({
    'POST /farm/@me/barn/feed': () => {
      if (isFull) throw new Error('Sem ração na bolsa, ou o comedouro já está cheio')
      isFull = true
      return testFarm()
    },
  })
  clickHotspot('comedouro')
  clickHotspot('comedouro')
  await settle()
  expect([asked, toasts()]).toEqual([['POST /farm/@me/barn/feed'], []])
  clickHotspot('comedouro')
  await settle()
  expect(toasts()).toHaveLength(1)
})
