/*
 * Renders the farm's signs with the pet standing at the feeder, then clicks the feeder's sign
 * twice as a double click does. The faked server accepts one feeding and refuses a second, so a
 * repeated request would show both in the list of requests and as an error.
 */
import { expect, test } from 'vitest'
import { useWorld } from '#features/pet/world/index.ts'
import { BARN_FEEDER } from '#shared/world/farm/land/interiors.ts'
import { click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { testRoom, testWalker } from '../../../../../test/world.ts'
import { WorldView, WorldViewContext } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarmScene } from '../screen/scene.ts'
import { FarmSigns } from './farm-signs.tsx'

test('a double click fills the feeder once, and no refusal follows', async () => {
  enter()
  const { x, y } = BARN_FEEDER
  // Position and target are the same point, so the pet is within reach and the click feeds instead
  // of setting out.
  useWorld.setState({ room: testRoom('fazenda', testWalker({ x, y, tx: x, ty: y })) })
  let isFull = false
  const asked = answer({
    'POST /farm/@me/barn/feed': () => {
      if (isFull) throw new Error('Sem ração na bolsa, ou o comedouro já está cheio')
      isFull = true
      return testFarm()
    },
  })
  farm.put(testFarm())
  // The feeder's sign is shown just to those in the barn.
  useFarmScene.setState({ place: 'barn' })
  await render(
    <WorldViewContext value={new WorldView()}>
      <FarmSigns />
    </WorldViewContext>,
  )
  // A browser numbers the clicks of a double click 1 and 2 in `detail`.
  for (const detail of [1, 2]) {
    await click('Comedouro', 0, detail)
    await settle()
  }
  expect([asked, toasts()]).toEqual([['POST /farm/@me/barn/feed'], []])
})
