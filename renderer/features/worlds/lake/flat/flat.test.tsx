import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { render } from '../../../../../test/dom.tsx'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { valleyAt } from '../terrain/valley.ts'
import { createLake2D } from './lake-2d.ts'
import { LakePostcard } from './postcard.tsx'
import { valleyPicture } from './valley-picture.ts'

vi.mock('../terrain/valley.ts', async (load) => {
  const real = await load<typeof import('../terrain/valley.ts')>()
  return { ...real, valleyAt: vi.fn(real.valleyAt) }
})

async function openFlat() {
  const hands = drawBlind()
  const canvas = document.createElement('canvas')
  const drawMap = vi.fn()
  canvas.getContext('2d')!.drawImage = drawMap
  const steps: number[] = []
  const lake = await createLake2D(canvas, { start: { x: 420, y: 1335 }, onStep: ({ i }) => steps.push(i) })
  lake.resize(900, 600)
  lake.start()
  return { hands, canvas, drawMap, lake, steps }
}

test('what the flat picture shows and what is pointed at there agree', async () => {
  const { hands, lake, steps } = await openFlat()
  expect(steps).toEqual(steps.toSorted((a, b) => a - b))
  expect(lake.project(lake.ground({ x: 420, y: 1335 }))).toEqual({ x: 450, y: 300, z: 0.875, scale: 20 })
  expect(lake.pick(450, 300)).toEqual({ p: { x: 420, y: 1335 }, water: false })
  expect(lake.pick(450, 220)).toEqual({ p: { x: 420, y: 1295 }, water: true })
  lake.follow({ x: 900, y: 1500 }, 9)
  await hands.play(5000)
  const { x, y, scale } = lake.project(lake.ground({ x: 900, y: 1500 }))
  expect([x, y, Math.round(scale)]).toEqual([450, 300, 15])
})

test('it is drawn anew only while something changes', async () => {
  const { hands, canvas, drawMap, lake } = await openFlat()
  const drawnIn = async (ms: number) => {
    drawMap.mockClear()
    await hands.play(ms)
    // The waters are copied once more, by their outlines.
    return drawMap.mock.calls.filter(({ length }) => length === 9).length
  }
  expect(await drawnIn(500)).toBe(1)
  lake.setLines([{ id: '1', tip: lake.ground({ x: 420, y: 1330 }), to: { x: 420, y: 1300 }, biting: false }])
  expect(await drawnIn(700)).toBeGreaterThan(30)
  // By then its ring has gone, too.
  await hands.play(2000)
  expect(await drawnIn(500)).toBe(0)
  lake.setRain(1)
  expect(await drawnIn(160)).toBe(10)
  // A new size would empty the canvas before that.
  lake.stop()
  lake.resize(450, 300)
  expect(canvas.width).toBe(900)
  lake.start()
  await hands.play(16)
  expect(canvas.width).toBe(450)
})

test('the postcard paints the valley once for as long as the program runs', async () => {
  drawBlind()
  enter()
  answer({ 'GET /world/clock': () => ({ now: wallTime() }) })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(240)
  const card = <LakePostcard pet={testPet()} variant="home" onBack={() => {}} />
  await render(card)
  await act(() => valleyPicture())
  expect(valleyAt).toHaveBeenCalled()
  vi.mocked(valleyAt).mockClear()
  const again = await render(card)
  await act(() => valleyPicture())
  expect([vi.mocked(valleyAt).mock.calls.length, again.querySelector('canvas')!.width]).toEqual([0, 240])
})
