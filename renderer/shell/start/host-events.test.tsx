import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { gateway } from '#core/session/actions.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { addLayer } from '#core/ui/layers/open-layers.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { followHost, inviteOfLink, onNotificationClick } from './host-events.ts'

const sent: Record<string, (value: never) => void> = {}
const stub = (name: string) => (callback: (value: never) => void) => {
  sent[name] = callback
  return () => {}
}

beforeEach(() => {
  vi.stubGlobal('talvio', {
    takeDeepLink: async () => 'bramblo://invite/abc123',
    ...Object.fromEntries(
      ['onDeepLink', 'onDownload', 'onIdle', 'onResume', 'onNotificationClick'].map((name) => [
        name,
        stub(name),
      ]),
    ),
  })
})

test.each([
  ['bramblo://invite/a1b2C3/', 'a1b2C3'],
  ['bramblo:///invite/a1b2C3', 'a1b2C3'],
  ['bramblo:invite/a1b2C3', 'a1b2C3'],
  ['bramblo://invite/a1b2c', null],
  ['bramblo://server/a1b2c3', null],
  ['invite/a1b2c3', null],
])('%s invites with %s', (link, code) => {
  expect(inviteOfLink(link)).toBe(code)
})

test('the newest invite waits until somebody is signed in, and opens once', async () => {
  const stop = followHost()
  await Promise.resolve()
  sent.onDeepLink!('bramblo://invite/newer77' as never)
  expect(useUi.getState().modals).toEqual([])
  useSession.setState({ phase: 'ready' })
  useSession.setState({ unreadNotifications: 1 })
  expect(useUi.getState().modals).toMatchObject([{ kind: 'joinServer', code: 'newer77' }])
  stop()
})

test('a notification that started the program opens its conversation once somebody is signed in', () => {
  useSession.setState({ phase: 'loading' })
  useEntities.setState({ channels: { '9': { id: '9', type: 'dm' } as never } })
  const stop = followHost()
  sent.onNotificationClick!('channel:9' as never)
  expect(useUi.getState().view).not.toMatchObject({ channelId: '9' })
  useSession.setState({ phase: 'ready' })
  expect(useUi.getState().view).toMatchObject({ channelId: '9' })
  stop()
})

test('a clicked notification opens its conversation in sight, and nothing else', () => {
  useSession.setState({ phase: 'ready' })
  useUi.setState({ modals: [] })
  openModal({ kind: 'pet' })
  openModal({ kind: 'createPoll', channelId: '8' })
  useEntities.setState({ channels: { '7': { id: '7', type: 'dm' } as never } })
  const home = useUi.getState().view
  for (const tag of [null, 'remind:7', 'channel:7a', 'channel:8']) onNotificationClick(tag)
  expect(useUi.getState().view).toBe(home)
  onNotificationClick('call:7')
  expect(useUi.getState()).toMatchObject({
    view: { kind: 'dm', channelId: '7' },
    modals: [{ kind: 'createPoll' }],
  })
  // The pet's mail is on no stack. A game that would be lost keeps what lies over it.
  const element = document.createElement('div')
  element.setAttribute('aria-modal', 'true')
  const close = vi.fn()
  const lift = addLayer({ element, close })
  openModal({ kind: 'pet' })
  const endGame = showsGame('dialog')
  onNotificationClick('call:7')
  expect(useUi.getState().modals.at(-1)).toMatchObject({ kind: 'pet' })
  expect(close).not.toHaveBeenCalled()
  endGame()
  onNotificationClick('call:7')
  expect(close).toHaveBeenCalledOnce()
  lift()
})

test('who is away stays away when the line was lost meanwhile', () => {
  const stop = followHost()
  const send = vi.spyOn(gateway, 'send').mockReturnValue()
  const reconnect = () => runReadySteps({} as never, { before: null })
  sent.onIdle!(true as never)
  reconnect()
  sent.onIdle!(false as never)
  reconnect()
  sent.onIdle!(true as never)
  // Before the host has noticed.
  dispatchEvent(new Event('keydown'))
  const told = send.mock.calls.map(([frame]) => 'd' in frame && 'idle' in frame.d && frame.d.idle)
  expect(told).toEqual([true, true, false, true, false])
  stop()
})
