import { expect, test } from 'vitest'
import { keepInWindow, placeBeside } from './placement.ts'

const window = { width: 1000, height: 600 }

test.each([
  [{ x: 990, y: 50 }, { width: 200, height: 300 }, [792, 50]],
  [{ x: 100, y: 100 - 300 }, { width: 200, height: 300 }, [100, 8]],
  [{ x: 500, y: 500 }, { width: 1200, height: 700 }, [8, 8]],
])('a menu at %o stays in the window', (point, box, [x, y]) => {
  expect(keepInWindow(point, box, window)).toEqual({ x, y })
})

test('a panel without room below opens above', () => {
  const anchor = { left: 400, right: 440, top: 500, bottom: 540 } as DOMRect
  const box = { width: 100, height: 200 }
  expect(placeBeside(anchor, box, window, 'bottom', 'end')).toEqual({ x: 340, y: 292 })
  expect(placeBeside(anchor, box, window, 'top', 'start')).toEqual({ x: 400, y: 292 })
  expect(placeBeside(anchor, box, window, 'right', 'start')).toEqual({ x: 448, y: 392 })
})
