import { WebSocket } from 'ws'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import '#core/register.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { signIn, signOut } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { demoToken, type DevServer, startDevServer } from '../../../dev-server/index.ts'
import { editMessage, setPinned, toggleReaction } from './actions.ts'
import { sendMessage } from './delivery.ts'
import { loadChannelMessages, loadOlderMessages } from './pages.ts'
import './register.ts'
import { useMessages } from './store.ts'

let server: DevServer
let channelId: string

/** Real sockets take as long as the machine needs. */
const until = (check: () => void) => vi.waitFor(check, 100_000)
const history = () => useMessages.getState().ensure(channelId)
const newest = () => history().map[history().ids.at(-1)!]!
const pending = () => Object.values(useMessages.getState().pending)

beforeAll(async () => {
  server = await startDevServer({ port: 0, host: '127.0.0.1' })
})
afterAll(() => server.close())

test('a conversation on a bad line loses and doubles nothing', async () => {
  vi.stubGlobal('WebSocket', WebSocket)
  const nothing = async () => {}
  vi.stubGlobal('talvio', {
    auth: { setToken: nothing },
    onResume: () => {},
    setBadge: nothing,
    notify: nothing,
    flashWindow: nothing,
  })
  api.setBaseUrl(server.url)
  await signIn(demoToken('ana'), { id: server.userId('ana'), username: 'ana' } as never)
  await until(() => expect(useSession.getState().phase).toBe('ready'))
  const channel = Object.values(useEntities.getState().channels).find(({ name }) => name === 'geral')!
  channelId = channel.id
  useUi.getState().navigate({ kind: 'server', serverId: channel.serverId!, channelId })
  await loadChannelMessages(channelId)
  await loadOlderMessages(channelId)
  expect(history().ids).toHaveLength(100)

  // The message arrives, its answer doesn't.
  server.next('POST', '/channels/:id/messages', { cut: 'answer' })
  sendMessage(channelId, 'chegou?', [new File(['oi'], 'oi.txt')])
  await until(() => expect(newest().content).toBe('chegou?'))
  await until(() => expect(pending()).toEqual([]))

  await toggleReaction(newest(), '👍')
  await until(() => expect(newest().reactions).toEqual([{ emoji: '👍', count: 1, me: true }]))
  expect(await editMessage(newest(), 'chegou!')).toBe(true)
  expect(await setPinned(newest(), true)).toBe(true)
  expect(newest()).toMatchObject({ content: 'chegou!', pinned: true, attachments: [{ filename: 'oi.txt' }] })

  await server.stop()
  await until(() => expect(useSession.getState().gateway).not.toBe('connected'))
  for (const text of ['sem', 'rede']) sendMessage(channelId, text)
  await server.start()
  await until(() => expect(newest().content).toBe('rede'))
  expect(history().map[history().ids.at(-2)!]!.content).toBe('sem')
  await until(() => expect(pending()).toEqual([]))
  await signOut()
  expect(useMessages.getState().byChannel).toEqual({})
})
