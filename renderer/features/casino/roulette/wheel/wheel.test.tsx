import { act, useLayoutEffect, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import type { RouletteRound } from '#shared/casino/records.ts'
import { rouletteRound } from '../../../../../test/casino.ts'
import { render } from '../../../../../test/dom.tsx'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { RouletteWheel3D } from './wheel-3d.tsx'

let setOpen: (isOpen: boolean) => void
function Visit({ table }: { table: RouletteRound }) {
  const [isOpen, set] = useState(true)
  useLayoutEffect(() => void (setOpen = set), [])
  return isOpen && <RouletteWheel3D table={table} offset={0} />
}

const label = () => document.querySelector('canvas')?.getAttribute('aria-label')

test('a wheel is drawn while its table is open, and leaves nothing behind', async () => {
  const hands = drawBlind()
  const running = rouletteRound({
    phase: 'running',
    result: { seed: 9, number: 17 },
    runStartedAt: wallTime(),
    runMs: 12_000,
  })
  await render(<Visit table={running} />)
  for (let visit = 0; visit < 3; visit++) {
    await act(async () => setOpen(true))
    expect(label()).toContain('em 3D')
    await act(() => hands.play(1000))
    expect(hands.open()).toEqual({ surfaces: 1, loops: 1 })
    expect(hands.draw()[0].calls).toBeGreaterThan(0)
    await act(async () => setOpen(false))
    expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
  }
})

test('without WebGL the wheel is drawn flat', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await render(<RouletteWheel3D table={rouletteRound()} offset={0} />)
  expect(label()).toBe('Cilindro da roleta')
})

test('while the graphics card withholds the picture the wheel is drawn flat', async () => {
  const hands = drawBlind()
  await render(<RouletteWheel3D table={rouletteRound()} offset={0} />)
  const canvas = document.querySelector('canvas')!
  await act(async () => canvas.dispatchEvent(new Event('webglcontextlost')))
  expect(document.querySelectorAll('canvas')).toHaveLength(2)
  await act(async () => canvas.dispatchEvent(new Event('webglcontextrestored')))
  expect([document.querySelectorAll('canvas').length, hands.open().surfaces]).toEqual([1, 1])
})
