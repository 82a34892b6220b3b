import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { useUi } from '#core/ui/store.ts'
import { render } from '../../../test/dom.tsx'
import { markdownContext } from './markdown-context.ts'
import { MarkdownText } from './markdown-text.tsx'

const show = (content: string) => render(<MarkdownText content={content} ctx={markdownContext('5')} />)
const opened = () => useUi.getState().modals.map(({ entry: _entry, ...request }) => request)
beforeEach(() => useUi.getState().closeAllModals())

test('a hidden link opens only after its spoiler, and never by itself', async () => {
  const host = await show('||https://a.b||')
  const link = () => host.querySelector('a')!
  const click = async (event: MouseEvent) => {
    await act(async () => void link().dispatchEvent(event))
    return event.defaultPrevented
  }
  const press = (type = 'click', button = 0) =>
    new MouseEvent(type, { bubbles: true, cancelable: true, button })
  await act(async () => host.querySelector<HTMLElement>('[role=button]')!.click())
  expect(opened()).toEqual([])
  expect(await click(press())).toBe(true)
  expect(await click(press('auxclick', 1))).toBe(true)
  expect(opened()).toEqual([1, 2].map(() => ({ kind: 'linkWarning', url: 'https://a.b' })))
})

test('a message of a thousand mentions draws a few hundred, and the others as text', async () => {
  const host = await show(`**${'<@7>'.repeat(900)}**`)
  expect(host.querySelectorAll('.mention').length).toBeLessThan(400)
  expect(host.textContent!.split('@')).toHaveLength(901)
})

test('markup in a message stays text; a mention shows the name as soon as it is known', async () => {
  const alarm = vi.fn()
  vi.stubGlobal('alarm', alarm)
  const host = await show('<img src=x onerror=alarm()> <@7> **<b>**')
  expect(host.textContent).toBe('<img src=x onerror=alarm()> @usuário <b>')
  expect(host.querySelector('img')).toBeNull()
  await act(async () => useEntities.getState().upsertUsers([{ id: '7', username: 'caio' } as never]))
  expect(host.querySelector('.mention')!.textContent).toBe('@caio')
})
