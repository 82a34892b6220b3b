import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { rememberEmoji } from '#core/emoji/recent.ts'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import type { User } from '#shared/protocol/records.ts'
import { buttons, click, render, toasts, type } from '../../../../test/dom.tsx'
import { onScreenReact } from './bursts.ts'
import { StreamReactDrawer } from './drawer.tsx'
import { StreamReactOverlay } from './overlay.tsx'
import { quickReactions, sendStreamReact } from './send.ts'
import { setReactDrawer, setReactOverlayChoices, showReactionsWhile } from './store.ts'

const window = { show: vi.fn(async () => {}), close: vi.fn(async () => {}) }
const react = (reaction: object) =>
  act(async () => onScreenReact({ streamerId: '1', userId: '2', channelId: 'c', ...reaction }))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.stubGlobal('talvio', { streamReact: window })
  useSession.setState({ user: { id: '1' } as User })
  useEntities.getState().upsertUsers([{ id: '2', username: 'rui' } as User])
})

test('five reactions in five seconds, whether they arrive or not', async () => {
  const post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  post.mockRejectedValueOnce(new ApiError(404, 'not_found', 'A transmissão acabou.'))
  const send = () => sendStreamReact('1', { emoji: '🔥' })
  expect(await send()).toBe(false)
  expect(toasts()).toEqual(['A transmissão acabou.'])
  for (let n = 0; n < 4; n++) expect(await send()).toBe(true)
  expect(await send()).toBe(false)
  expect(post).toHaveBeenCalledTimes(5)
  expect(toasts()).toContain('Calma! No máximo 5 reações a cada 5 segundos.')
  vi.advanceTimersByTime(5000)
  expect(await send()).toBe(true)
})

test('the next words are written while some are on their way, which are sent once', async () => {
  let arrive = (_error?: Error) => {}
  const post = vi
    .spyOn(api, 'post')
    .mockImplementation(
      () => new Promise((done, fail) => (arrive = (error) => (error ? fail(error) : done(null as never)))),
    )
  vi.advanceTimersByTime(5000)
  setReactDrawer(true)
  const host = await render(<StreamReactDrawer streamerId="1" />)
  await click('Mandar um texto curto')
  const field = host.querySelector('input')!
  const send = () => act(async () => field.form!.requestSubmit())
  await type(field, 'Boa!')
  await send()
  await send()
  await type(field, 'Mais u')
  await act(async () => arrive())
  expect([post.mock.calls.length, field.value]).toEqual([1, 'Mais u'])
  await send()
  await act(async () => arrive(new Error('Sem conexão')))
  expect(field.value).toBe('Mais u')
})

test('the emojis used last are closest at hand', () => {
  for (const emoji of ['😂', '🎉']) rememberEmoji(emoji)
  expect(quickReactions()).toEqual(['🎉', '😂', '🔥'])
})

test('the quick reactions change places only once the focus has left them', async () => {
  vi.spyOn(api, 'post').mockResolvedValue(undefined)
  setReactDrawer(true)
  const host = await render(<StreamReactDrawer streamerId="1" />)
  const quick = () => buttons('[title^="Reagir com"]')
  const [first, second, third] = quick()
  const button = host.querySelectorAll('button')[1]!
  button.focus()
  await click(second!)
  expect(quick()).toEqual([first, second, third])
  await act(async () => button.blur())
  expect(quick()).toEqual([second, first, third])
})

test('reactions float over the stream for a while, twenty at most, and none of somebody blocked', async () => {
  useEntities.setState({ relationships: { 'blocked:9': {} as never } })
  const host = await render(<StreamReactOverlay streamerId="1" />)
  await react({ emoji: '🥇' })
  for (let n = 0; n < 20; n++) await react({ text: 'oi' })
  await react({})
  await react({ userId: '9', text: 'olha aqui' })
  expect(host.textContent).toBe('ruioi'.repeat(20))
  await act(async () => vi.advanceTimersByTime(4900))
  expect(host.textContent).toBe('')
})

test('the streamer sees them over the shared screen, as far as they want to', async () => {
  await react({ emoji: '🔥' })
  useCall.setState({ screenOn: true })
  await react({ emoji: '🔥' })
  expect(window.show).not.toHaveBeenCalled()
  showReactionsWhile(() => true)
  setReactOverlayChoices({ t: false })
  await react({ emoji: '🔥' })
  await react({ text: 'oi' })
  expect(window.show.mock.calls).toEqual([['🔥', 'rui', false]])
  expect(window.close).not.toHaveBeenCalled()
  setReactOverlayChoices({ e: false })
  useCall.setState({ screenOn: false })
  expect(window.close).toHaveBeenCalledTimes(2)
})
