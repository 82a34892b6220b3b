/** For tests in a page: the whole window with every feature. Ana is in a call with Bruno, in the server "Turma". */
import { act } from 'react'
import { afterAll, onTestFinished, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { signOut } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { ToastStack } from '#core/ui/layers/toast-stack.tsx'
import { type AppView, useUi } from '#core/ui/store.ts'
import { AppShell } from '#shell/frame/app-shell.tsx'
import { Overlays } from '#shell/overlays.tsx'
import { DEFAULT_SETTINGS } from '#shared/protocol/default-settings.ts'
import { render, settle } from './dom.tsx'
import { drawBlind } from './graphics/blind.ts'
import { ana, bruno, channel, server } from './records.ts'
import { answer } from './signed-in.ts'

/** A host that has nothing to tell. */
const listen = () => () => {}
const get = (_: object, name: string) => (name === 'then' ? undefined : name.startsWith('on') ? listen : host)
const host: object = new Proxy(async () => ({}), { get })
Object.assign(globalThis, { talvio: host })
afterAll(() => void Reflect.deleteProperty(globalThis, 'talvio'))
for (const load of Object.values(import.meta.glob('../renderer/{core,features/*,shell/*}/register.ts')))
  await load()

export const voiceState = (userId: string, more = {}) => ({
  ...{ userId, channelId: '5', serverId: '9', selfMute: false, selfDeaf: false, selfVideo: false },
  ...{ selfStream: false, serverMute: false, watching: null, ...more },
})

export const READY = {
  ...{ user: ana, settings: DEFAULT_SETTINGS, sessionId: '77', unreadNotifications: 0 },
  servers: [server({ ownerId: ana.id, channels: [channel('20'), channel('5', { type: 'voice' })] })],
  dms: [{ id: '30', type: 'dm', recipients: [bruno], lastMessageId: null }],
  relationships: [{ id: '2', type: 'friend', user: bruno }],
  presences: [{ userId: '2', status: 'online', activity: null }],
  voiceStates: [voiceState('1'), voiceState('2', { user: bruno })],
  readStates: [],
}

const PLACES = {
  home: { kind: 'home', tab: 'online' },
  call: { kind: 'server', serverId: '9', channelId: '5' },
  chat: { kind: 'server', serverId: '9', channelId: '20' },
} satisfies Record<string, AppView>

/** As the gateway does it: nobody waits for the handler. */
export const tell = (name: string, payload: unknown): Promise<void> =>
  act(async () => void Promise.resolve(dispatchGatewayEvent(name, payload)).catch(console.error))

/** `answers` as for `answer`. */
export async function openWindow(place: keyof typeof PLACES, answers: Parameters<typeof answer>[0] = {}) {
  drawBlind()
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const reported = vi.spyOn(console, 'error').mockReturnValue()
  answer(answers)
  api.token = 'x'
  useSession.setState({ gateway: 'connected' })
  useCall.setState({ channelId: '5', serverId: '9', status: 'connected' })
  await tell('READY', READY)
  onTestFinished(async () => {
    useCall.setState({ channelId: null, serverId: null, status: 'idle' })
    await act(() => signOut({ remote: false }))
  })
  useUi.setState({ modals: [], toasts: [] })
  useUi.getState().navigate(PLACES[place])
  await render(
    <>
      <AppShell />
      <Overlays />
      <ToastStack />
    </>,
  )
  await settle()
  return {
    text: () => document.body.textContent.replace(/\s+/g, ' '),
    /** What was reported or is wrong on the page, but for loads outside `act` and for frames, which happy-dom lacks. */
    faults: () => [
      ...reported.mock.calls
        .map((call) => call.map(String).join(' '))
        .filter((line) => !/act\(|iframe/.test(line)),
      ...(document.body.innerHTML.match(/.{0,40}(NaN|undefined|Algo deu errado).{0,40}/g) ?? []),
    ],
  }
}
