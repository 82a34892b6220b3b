import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { FARM_COLS, tileCenter } from '#shared/world/farm/land/grid.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { render } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { enter } from '../../../../../test/signed-in.ts'
import { useFeedback } from '../../screen/view/feedback.ts'
import { WorldView, WorldViewContext } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { FarmTooltips } from './tooltips.tsx'

const TILE = 20 * FARM_COLS + 55
const TOOL = { id: 'foice', n: 1 } as const
const SEEDS = { id: 's_rabanete', n: 10 } as const

test.each<[string, FarmState['bag'], boolean]>([
  ['the pack', [TOOL, TOOL, TOOL, TOOL, TOOL, SEEDS], true],
  ['the bar', [TOOL, SEEDS], false],
])('tilled soil says how to plant while the seeds lie in %s', async (_, bag, isTold) => {
  enter()
  useFarm.setState({ vis: null })
  useFarmScene.setState({ place: null })
  useFeedback.setState({ hint: null })
  farm.put(testFarm({ bag, tilled: [TILE], builds: [{ k: 'horta', x: 51, y: 19, r: 0 }] }))
  const { x, y } = tileCenter(TILE)
  const view = Object.assign(new WorldView(), {
    world: fakeWorld(),
    me: { x, y: y + 11, moving: false, left: false, up: false },
  })
  const steps: (() => void)[] = []
  vi.spyOn(view, 'each').mockImplementation((step) => {
    steps.push(step)
    return () => {}
  })
  const page = await render(
    <WorldViewContext value={view}>
      <FarmTooltips />
    </WorldViewContext>,
  )
  act(() => steps.forEach((step) => step()))
  expect(page.textContent!.includes('ponha a semente na barra')).toBe(isTold)
})
