import { expect, test, vi } from 'vitest'
import { createFrameLoop } from './frames.ts'

test.each([
  ['front', 60, 60],
  ['front', 60.2, 60.2],
  ['front', 144, 60],
  ['front', 75, 60],
  ['front', 50, 50],
  ['beside', 60, 30],
  ['beside', 144, 30],
])('%s, a display of %d Hz gets %d frames a second', (place, display, expected) => {
  let next = (_time: number) => {}
  vi.stubGlobal('requestAnimationFrame', (run: typeof next) => void (next = run))
  vi.stubGlobal('cancelAnimationFrame', () => {})
  vi.spyOn(document, 'hasFocus').mockReturnValue(place === 'front')
  let drawn = 0
  const loop = createFrameLoop(() => drawn++)
  loop.start()
  const seconds = 20
  for (let frame = 0; frame < display * seconds; frame++) next((1000 * frame) / display + (frame % 3))
  loop.stop()
  expect(Math.abs(drawn / seconds - expected)).toBeLessThan(0.6)
})
