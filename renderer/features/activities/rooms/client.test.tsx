import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { useUi } from '#core/ui/store.ts'
import { useCallActivities } from '#features/call/view/activities.ts'
import { click, render, settle, toasts } from '../../../../test/dom.tsx'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { onCallActs } from '../call-acts/store.ts'
import { activityClient } from './client.ts'
import { useInside } from './inside.ts'
import { registerActivity } from './table.tsx'

const view = (serverTime: number, channelId = '5', config?: Record<string, number>) => ({
  channelId,
  serverTime,
  config,
})
let held: ReturnType<typeof view> | null = null
const onLoaded = vi.fn()
const client = activityClient<ReturnType<typeof view>, never, object>('word', (next) => (held = next), {
  onLoaded,
})
const push = (next: object | null, channelId = '5') =>
  client.onEvent({ channelId, t: 'view', view: next as typeof held })

/** In call 5, with a server that answers when the test says so. */
function inCall(acts: object = { word: [ana.id] }) {
  enter()
  useCall.setState({ channelId: null, status: 'idle', focusWide: false, smallCall: null })
  let reply: (body: unknown) => void
  const sent: unknown[] = []
  const later = (body: unknown) => {
    sent.push(body)
    return new Promise((resolve) => (reply = resolve))
  }
  const asked = answer({
    'GET /call-acts': () => [{ channelId: '5', ...acts }],
    'GET /word/5': later,
    'POST /word/5/open': later,
    'POST /word/5/start': later,
    'PUT /word/5/config': later,
    'DELETE /word/5': () => undefined,
    'POST /word/5/pick': () => Promise.reject(new Error('Essa não vale')),
  })
  useCall.setState({ channelId: '5', serverId: '9', status: 'connecting' })
  onLoaded.mockClear()
  const respond = async (body: unknown) => {
    await settle()
    reply(body)
    await settle()
  }
  return { asked, sent, respond }
}

test('the view is loaded once the call is connected, and again after a lost gateway', async () => {
  const { asked, respond } = inCall()
  expect(asked).toEqual([])
  useCall.setState({ status: 'connected' })
  await respond({ view: view(1) })
  expect(held).toEqual(view(1))
  expect(useCall.getState().focusKey).toBeNull()
  runReadySteps({} as never, { before: ana })
  await respond({ view: null })
  expect(held).toBeNull()
})

test('what nobody in the call is in is not asked for', async () => {
  const { asked } = inCall({ art: [bruno.id] })
  useCall.setState({ status: 'connected' })
  await settle()
  expect(asked).toEqual(['GET /call-acts'])
})

test.each([
  ['changed the call', () => useCall.setState({ channelId: '6' })],
  ['closed the game', () => void client.close().then(() => push(null))],
  ['was put out', () => push(null)],
])('an answer does not bring back a user who %s', async (_how, leave) => {
  const { respond } = inCall()
  client.apply(view(1), true)
  void client.send('POST', '/start')
  leave()
  await respond({ view: view(2) })
  expect([held, useCall.getState().focusKey, useInside.getState().word]).toEqual([null, null, false])
})

test('who closes a game is out also when its event is lost, but not once they are back inside', async () => {
  inCall()
  answer({ 'DELETE /word/5': () => undefined })
  vi.useFakeTimers()
  client.apply(view(1), true)
  void client.close()
  await vi.advanceTimersByTimeAsync(5000)
  expect([held, useCall.getState().focusKey]).toEqual([null, null])

  client.apply(view(2))
  void client.close()
  push(null)
  push(view(3))
  await vi.advanceTimersByTimeAsync(5000)
  expect(held).toEqual(view(3))
})

test('what is unreadable or overtaken by an event is dropped, but an opening still focuses and brings its extras', async () => {
  const { respond } = inCall()
  void client.load()
  push(view(5))
  await respond({ view: null })
  push(view(4))
  push(view(9, '6'), '6')
  const reported = vi.spyOn(console, 'error').mockImplementation(() => {})
  push({})
  expect(held).toEqual(view(5))
  expect(reported).toHaveBeenCalledOnce()

  void client.open()
  push(view(7))
  await respond({ view: view(6), strokes: [] })
  expect(held).toEqual(view(7))
  expect(onLoaded).toHaveBeenLastCalledWith({ view: view(6), strokes: [] })
  expect(useCall.getState().focusKey).toBe('word')
})

test('a view without a time is the newest, and what an event brings counts, not its name', async () => {
  const { respond } = inCall()
  client.apply(view(5))
  const untimed = { channelId: '5' }
  void client.open()
  push(view(6))
  await respond({ view: untimed })
  expect(held).toEqual(untimed)
  client.onEvent({ channelId: '5', t: 'state', view: view(1) })
  expect(held).toEqual(view(1))
  client.onEvent({ channelId: '5', t: 'fled', text: 'Bruno fugiu da cidade' })
  expect(toasts()).toEqual(['Bruno fugiu da cidade'])
})

test('rules chosen quickly build on one another, and the game starts with them all', async () => {
  const { asked, sent, respond } = inCall()
  client.apply(view(1, '5', { rounds: 1, seconds: 60 }))
  void client.configure({ rounds: 3 })
  void client.configure({ seconds: 90 })
  void client.start()
  await respond({ view: view(2, '5', { rounds: 3, seconds: 60 }) })
  await respond({ view: view(3, '5', { rounds: 3, seconds: 90 }) })
  expect(asked).toEqual(['PUT /word/5/config', 'PUT /word/5/config', 'POST /word/5/start'])
  expect(sent).toEqual([{ rounds: 3, seconds: 60 }, { rounds: 3, seconds: 90 }, {}])
})

test('a refusal is a toast, a text or nothing', async () => {
  inCall()
  expect(await client.attempt('/pick')).toBe('Essa não vale')
  expect(await client.quietly('POST', '/pick')).toBeNull()
  expect(toasts()).toEqual([])
  expect(await client.send('POST', '/pick')).toBeNull()
  expect(toasts()).toEqual(['Essa não vale'])
})

test('a game that somebody opens is announced, and its tile leads inside', async () => {
  const { respond } = inCall()
  useUi.getState().navigate({ kind: 'server', serverId: '9', channelId: '5' })
  registerActivity('word', { open: () => client.open(), tile: async () => () => 'palco' })
  onCallActs({ channelId: '5', word: [bruno.id], started: { kind: 'word', userId: bruno.id } })
  expect(toasts()).toEqual(['bruno abriu o Bramblo Letras na call. Clique no quadrado para entrar.'])

  const Tile = useCallActivities.getState().tiles.word!
  const tile = await render(<Tile focused={false} small={false} />)
  await settle()
  expect(tile.textContent).toContain('Bramblo Letras · 1 pessoa')
  await click('Entrar: Bramblo Letras')
  await respond({ view: view(1) })
  expect(tile.textContent).toBe('palco')

  await act(async () => useCall.setState({ channelId: '6' }))
  expect(useCallActivities.getState().tiles.word).toBeUndefined()
})

test.each([
  ['behind the game that fills the call', { focusWide: true }],
  ['in the call that was made small', { smallCall: '5' }],
  ['in another channel', { channelId: '6' }],
])('%s no tile can be seen, and the announcement itself leads inside', async (_, hidden) => {
  const { asked } = inCall()
  useUi.getState().navigate({ kind: 'server', serverId: '9', channelId: '5' })
  const announce = () => {
    const channelId = useCall.getState().channelId!
    useUi.setState({ toasts: [] })
    onCallActs({ channelId, word: [bruno.id], started: { kind: 'word', userId: bruno.id } })
    return useUi.getState().toasts[0].action
  }
  expect(announce()).toBeUndefined()
  useCall.setState(hidden)
  announce()!.run()
  const { channelId, smallCall } = useCall.getState()
  expect(asked).toContain(`POST /word/${channelId}/open`)
  expect([useUi.getState().view, smallCall]).toEqual([{ kind: 'server', serverId: '9', channelId }, null])
})
