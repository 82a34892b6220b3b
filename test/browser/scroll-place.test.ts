import { afterAll, beforeAll, expect, test } from 'vitest'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => {
  modules = await openModules()
})
afterAll(() => modules.close())

type ScrollPlaces = typeof import('../../renderer/features/chat/messages/scroll-place.ts')

test('a message stays in the middle until the reader moves, whatever grows around it', async () => {
  const places = await modules.run<[ScrollPlaces], number[]>(
    ['features/chat/messages/scroll-place.ts'],
    async ({ keepScrollPlace }) => {
      // Blocks out of sight are taken for far lower than they are.
      const row = '<div class="message" style="height: 100px"></div>'
      const block = `<div class="message-block" style="content-visibility: auto; contain-intrinsic-height: 50px">${row.repeat(10)}</div>`
      document.body.innerHTML = `<div style="height: 300px; overflow: auto; overflow-anchor: none"><div>${block.repeat(3)}</div></div>`
      const scroller = document.body.firstElementChild as HTMLElement
      const rows = [...scroller.querySelectorAll<HTMLElement>('.message')]
      // Sizes are told once a frame, and each change may bring the next.
      const settled = async () => {
        for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame)
      }
      const top = () => rows[25]!.getBoundingClientRect().top - scroller.getBoundingClientRect().top

      const place = keepScrollPlace(scroller, scroller.firstElementChild as HTMLElement, () => {})
      place.toEnd()
      place.keepInMiddle(rows[25]!)
      await settled()
      const found = top()
      rows[24]!.style.height = '400px'
      await settled()
      const kept = top()
      scroller.scrollTop += 60
      await settled()
      rows[27]!.style.height = '400px'
      await settled()
      return [found, kept, top()]
    },
  )
  expect(places).toEqual([100, 100, 40])
})

test('the end stays in sight when a block takes the place of rows that were as high', async () => {
  const left = await modules.run<[ScrollPlaces], number>(
    ['features/chat/messages/scroll-place.ts'],
    async ({ keepScrollPlace }) => {
      const row = '<div style="height: 200px"></div>'
      document.body.innerHTML = `<div style="height: 300px; overflow: auto; overflow-anchor: none"><div>${row.repeat(3)}</div></div>`
      const scroller = document.body.firstElementChild as HTMLElement
      const place = keepScrollPlace(scroller, scroller.firstElementChild as HTMLElement, () => {})
      const frames = async () => {
        for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame)
      }
      await frames()
      scroller.firstElementChild!.lastElementChild!.outerHTML = `<div style="content-visibility: auto; contain-intrinsic-height: 50px">${row}</div>`
      place.restore()
      await frames()
      return scroller.scrollHeight - scroller.clientHeight - scroller.scrollTop
    },
  )
  expect(left).toBe(0)
})
