import { act, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { click, render } from '../../../test/dom.tsx'
import { ArtSvg } from './art-svg.tsx'
import { restAllDrawings } from './clock.ts'

type Report = (entries: { target: Element; isIntersecting: boolean }[]) => void
let report: Report = () => {}
const running = new WeakSet<Element>()
const times = new WeakMap<Element, number>()

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance'] })
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(listener: Report) {
        const others = report
        report = (entries) => {
          others(entries)
          listener(entries)
        }
      }
      observe() {}
      unobserve() {}
    },
  )
  const clock = SVGSVGElement.prototype
  vi.spyOn(clock, 'unpauseAnimations').mockImplementation(function (this: Element) {
    running.add(this)
  })
  vi.spyOn(clock, 'pauseAnimations').mockImplementation(function (this: Element) {
    running.delete(this)
  })
  vi.spyOn(clock, 'getCurrentTime').mockImplementation(function (this: Element) {
    return times.get(this) ?? 0
  })
  vi.spyOn(clock, 'setCurrentTime').mockImplementation(function (this: Element, time) {
    times.set(this, time)
  })
})
afterEach(() => {
  restAllDrawings(false)
  vi.useRealTimers()
})

const rests: [string, (svg: Element, rest: boolean) => void][] = [
  ['out of view', (target, rest) => report([{ target, isIntersecting: !rest }])],
  ['in a hidden window', (_, rest) => restAllDrawings(rest)],
]

test.each(rests)('a free drawing stands still %s, with the drawing inside it', async (_, setRest) => {
  const clocks = [
    ...(
      await render(
        <ArtSvg>
          <ArtSvg />
        </ArtSvg>,
      )
    ).querySelectorAll('svg'),
  ]
  setRest(clocks[0], true)
  expect(clocks.map((svg) => running.has(svg))).toEqual([false, false])
  setRest(clocks[0], false)
  expect(clocks.map((svg) => running.has(svg))).toEqual([true, true])
})

test('a late drawing stays empty until it is seen', async () => {
  const page = await render(
    <ArtSvg late>
      <circle />
    </ArtSvg>,
  )
  expect(page.querySelector('circle')).toBeNull()
  await act(async () => report([{ target: page.querySelector('svg')!, isIntersecting: true }]))
  expect(page.querySelector('circle')).not.toBeNull()
})

test.each(rests)('a paced drawing keeps time in steps, and needs no timer %s', async (_, setRest) => {
  const [outer, inner] = (
    await render(
      <ArtSvg pace={15}>
        <ArtSvg />
      </ArtSvg>,
    )
  ).querySelectorAll('svg')
  vi.advanceTimersByTime(1000)
  expect(running.has(outer) || running.has(inner)).toBe(false)
  expect(times.get(inner)).toBeCloseTo(1, 1)

  setRest(outer, true)
  expect(vi.getTimerCount()).toBe(0)
  vi.advanceTimersByTime(60_000)
  setRest(outer, false)
  vi.advanceTimersByTime(1000)
  expect(times.get(outer)).toBeCloseTo(2, 1)
})

test('a paced drawing takes fewer steps while another program has the focus', async () => {
  const [svg] = (await render(<ArtSvg pace={15} />)).querySelectorAll('svg')
  const setTime = vi.spyOn(svg, 'setCurrentTime')
  const stepsIn = (focused: boolean) => {
    vi.spyOn(document, 'hasFocus').mockReturnValue(focused)
    dispatchEvent(new Event(focused ? 'focus' : 'blur'))
    setTime.mockClear()
    vi.advanceTimersByTime(2000)
    return setTime.mock.calls.length
  }
  expect([true, false, true].map(stepsIn)).toEqual([30, 10, 30])
  expect(times.get(svg)).toBeCloseTo(6, 0)
})

test('a drawing that rests from the start shows a moment of its loops, also of what joins it later', async () => {
  function Pet() {
    const [dressed, setDressed] = useState(false)
    return (
      <>
        <button onClick={() => setDressed(true)}>Vestir</button>
        <ArtSvg>{dressed && <ArtSvg />}</ArtSvg>
      </>
    )
  }
  restAllDrawings(true)
  const host = await render(<Pet />)
  report([{ target: host.querySelector('svg')!, isIntersecting: true }])
  await click('Vestir')
  expect([...host.querySelectorAll('svg')].map((svg) => times.get(svg))).toEqual([1.45, 1.45])
})
