import { act } from 'react'
import { expect, test } from 'vitest'
import { setPrefs } from '#features/pet/state/store.ts'
import { render } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { useFarm } from '../../stores/farm.ts'
import { HeldTool, swingTool } from './held-item.tsx'

test('a stroke shows the tool over the pet, but not without motion, where it would never end', async () => {
  useFarm.setState({ s: testFarm(), sel: 0 })
  const page = await render(<HeldTool left={false} />)
  await act(async () => swingTool())
  expect(page.querySelector('.fm-swing')).not.toBeNull()
  await act(async () => setPrefs({ calm: true }))
  expect(page.querySelector('.fm-swing')).toBeNull()
})
