import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { mulberry32 } from '#shared/random.ts'
import * as records from '../../../test/records.ts'
import { jumpToMessage } from './jump.ts'
import {
  forgetHistories,
  loadChannelMessages,
  loadNewerMessages,
  loadNewestMessages,
  loadOlderMessages,
  refetchLoadedChannels,
  showPresent,
} from './pages.ts'
import { topInSight } from './needed.ts'
import './register.ts'
import { useMessages } from './store.ts'

const ME = { id: '1', username: 'ana' }
const CHANNEL = '7'
const history = () => useMessages.getState().ensure(CHANNEL)

/** A server whose answers are made and delivered when the test says so, each on its own, and its line of events. */
function slowServer() {
  let lastId = 1000
  let written: { id: string; content: string; votes: number; likes: number }[] = []
  let line: [string, object][] = []
  let connected = true
  const asked: { url: URL; page?: object[]; settle: (answer: Response | Error) => void }[] = []

  const whole = ({ votes, likes, ...message }: (typeof written)[number]) => ({
    channelId: CHANNEL,
    author: ME,
    mentions: [],
    attachments: [],
    reactions: likes ? [{ emoji: '👍', count: likes, me: false }] : [],
    poll: { voters: votes, options: [], myVotes: [] },
    ...message,
  })
  const tell = (name: string, payload: object) => {
    if (connected) line.push([name, payload])
  }
  const pageFor = ({ searchParams }: URL) => {
    const [before, around] = ['before', 'around'].map((key) => Number(searchParams.get(key)))
    const from = around ? Math.max(0, written.findIndex(({ id }) => Number(id) >= around) - 25) : 0
    const page = around
      ? written.slice(from, from + 50)
      : written.filter(({ id }) => !before || Number(id) < before).slice(-50)
    return page.map(whole).toReversed()
  }

  vi.stubGlobal('fetch', (url: string) => {
    return new Promise<Response>((resolve, reject) => {
      const settle = (answer: Response | Error) =>
        answer instanceof Error ? reject(answer) : resolve(answer)
      asked.push({ url: new URL(url), settle })
    })
  })
  return {
    asked,
    ids: () => written.map(({ id }) => id),
    texts: () => written.map(({ content }) => content),
    votes: () => written.map(({ votes }) => votes),
    write(count = 1) {
      for (; count > 0; count--) {
        const message = { id: String(++lastId), content: `${lastId}`, votes: 0, likes: 0 }
        written.push(message)
        tell('MESSAGE_CREATE', whole(message))
      }
    },
    edit(at: number) {
      const message = { ...written[at]!, content: `${written[at]!.content}!` }
      written = written.with(at, message)
      tell('MESSAGE_UPDATE', whole(message))
    },
    vote(at: number) {
      const { id: messageId, votes } = written[at]!
      written = written.with(at, { ...written[at]!, votes: votes + 1 })
      tell('POLL_UPDATE', { channelId: CHANNEL, messageId, voters: votes + 1, options: [] })
    },
    like(at: number) {
      const { id: messageId, likes } = written[at]!
      written = written.with(at, { ...written[at]!, likes: likes + 1 })
      tell('REACTION_ADD', { channelId: CHANNEL, messageId, emoji: '👍', userId: '2' })
    },
    remove(at: number) {
      tell('MESSAGE_DELETE', { channelId: CHANNEL, id: written[at]!.id })
      written = written.toSpliced(at, 1)
    },
    /** First makes the answer, as the server would, then delivers it. */
    answer(index = 0) {
      const request = asked[index]
      if (!request) return
      if (!request.page) request.page = pageFor(request.url)
      else asked.splice(index, 1)[0]!.settle(Response.json(request.page))
    },
    fail: (index = 0) => asked.splice(index, 1)[0]?.settle(new TypeError('fetch failed')),
    deliver() {
      const event = line.shift()
      if (event) dispatchGatewayEvent(...event)
      return event
    },
    drop() {
      connected = false
      line = []
    },
    reconnect() {
      connected = true
      const channel = useEntities.getState().channels[CHANNEL]!
      useEntities.getState().upsertChannel({ ...channel, lastMessageId: String(lastId) })
      void refetchLoadedChannels()
    },
  }
}

const settled = () => new Promise<void>((resolve) => setImmediate(resolve))
async function finish(server: ReturnType<typeof slowServer>): Promise<void> {
  while (server.deliver() || server.asked.length) {
    server.answer()
    await settled()
  }
}

let server: ReturnType<typeof slowServer>
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.stubGlobal('document', { hasFocus: () => true })
  forgetHistories()
  topInSight.clear()
  useSession.setState({ user: ME as never, phase: 'ready' })
  api.token = 'token'
  server = slowServer()
  useEntities.getState().reset()
  useEntities.getState().upsertChannel({ id: CHANNEL, type: 'dm', lastMessageId: null } as never)
  useUi.getState().navigate({ kind: 'dm', channelId: CHANNEL })
})

test('what happens while the first page is on its way is not lost', async () => {
  server.write(3)
  const first = loadChannelMessages(CHANNEL)
  void loadChannelMessages(CHANNEL)
  server.answer()
  server.write()
  server.edit(0)
  server.remove(1)
  while (server.deliver());
  server.answer()
  await first
  expect(server.asked).toHaveLength(0)
  expect(history().ids).toEqual(['1001', '1003', '1004'])
  expect(history().map['1001']!.content).toBe('1001!')
})

test.each(['before', 'after'])('a reaction counts once on a page that was made %s it', async (when) => {
  server.write()
  while (server.deliver());
  const first = loadChannelMessages(CHANNEL)
  if (when === 'before') server.answer()
  server.like(0)
  server.deliver()
  await finish(server)
  await first
  expect(history().map['1001']!.reactions).toMatchObject([{ count: 1 }])
})

test('a jump far back leaves the present out until the user asks for it', async () => {
  server.write(200)
  while (server.deliver());
  const jump = jumpToMessage({ id: '1050', channelId: CHANNEL })
  await finish(server)
  await jump
  expect(useUi.getState().focusMessageId).toBe('1050')
  server.write()
  server.deliver()
  expect(history()).toMatchObject({ hasMoreAfter: true, hasMoreBefore: true })
  expect(history().ids.at(-1)).toBe('1074')
  void loadNewerMessages(CHANNEL)
  await finish(server)
  expect(history().ids.at(-1)).toBe('1098')
  showPresent(CHANNEL)
  await finish(server)
  expect(history().ids).toEqual(server.ids().slice(-50))
})

test('a slow jump does not pull the user back', async () => {
  server.write(200)
  while (server.deliver());
  useEntities.getState().upsertChannel({ id: '8', type: 'dm', lastMessageId: null } as never)
  const jump = jumpToMessage({ id: '1050', channelId: CHANNEL })
  useUi.getState().navigate({ kind: 'dm', channelId: '8' })
  await finish(server)
  await jump
  expect(useUi.getState().view).toEqual({ kind: 'dm', channelId: '8' })
  expect(useMessages.getState().byChannel[CHANNEL]).toBeUndefined()
})

test.each([
  ['an empty page', () => Promise.resolve([])],
  ['a refusal', () => Promise.reject(new ApiError(403, 'FORBIDDEN', 'Não pode'))],
])(
  'with %s who may not read the past keeps what they have, and gets the rest with the right',
  async (_, none) => {
    const { READ_MESSAGE_HISTORY, VIEW_CHANNEL } = PERMISSIONS
    const everybody = (permissions: bigint) => records.role('10', 0, permissions)
    const { upsertServer, upsertRole } = useEntities.getState()
    upsertServer(records.server({ roles: [everybody(VIEW_CHANNEL)], channels: [records.channel(CHANNEL)] }))
    const get = vi.spyOn(api, 'get')
    const open = async (permissions: bigint) => {
      upsertRole(everybody(permissions))
      const isOpen = (permissions & READ_MESSAGE_HISTORY) !== 0n
      const page = Array.from({ length: 50 }, (_item, at) => records.message(`${199 - at}`))
      get.mockImplementation(() => (isOpen ? Promise.resolve(page) : none()))
      await loadChannelMessages(CHANNEL)
    }
    await open(VIEW_CHANNEL | READ_MESSAGE_HISTORY)
    await open(VIEW_CHANNEL)
    await jumpToMessage({ id: '120', channelId: CHANNEL, serverId: '9' })
    expect(history().ids).toHaveLength(50)
    await loadOlderMessages(CHANNEL)
    expect(history()).toMatchObject({ hasMoreBefore: false, error: null })
    await open(VIEW_CHANNEL | READ_MESSAGE_HISTORY)
    expect(history().hasMoreBefore).toBe(true)
  },
)

test('a page that is never answered is asked for again after the next connection', async () => {
  server.write(3)
  void loadChannelMessages(CHANNEL)
  server.asked.length = 0
  server.drop()
  server.reconnect()
  await finish(server)
  expect(history()).toMatchObject({ loaded: true, ids: ['1001', '1002', '1003'] })
})

test.each([
  ['a few deletions', 10, 0, 9],
  ['a gap longer than a page', 60, 70, 0],
  ['nothing left', 10, 0, 10],
])('after a reconnection the history is as on the server: %s', async (_case, before, missed, deleted) => {
  server.write(before)
  void loadChannelMessages(CHANNEL)
  await finish(server)
  server.drop()
  server.write(missed)
  for (let count = 0; count < deleted; count++) server.remove(0)
  server.reconnect()
  // Told before the check is answered, a new message must not hide what was missed.
  server.write()
  server.deliver()
  await finish(server)
  expect(history().ids).toEqual(server.ids().slice(-history().ids.length))
  expect(history().ids).toHaveLength(Math.min(50, server.ids().length))
})

test('a broken line leaves nothing old on the screen, and the reader where they were', async () => {
  server.write(200)
  void loadChannelMessages(CHANNEL)
  await finish(server)
  for (let page = 0; page < 3; page++) {
    void loadOlderMessages(CHANNEL)
    await finish(server)
  }
  topInSight.set(CHANNEL, () => '1090')
  server.drop()
  server.edit(91)
  server.remove(95)
  server.reconnect()
  await finish(server)
  expect(history().ids).toEqual(server.ids().slice(-history().ids.length))
  expect(history()).toMatchObject({ hasMoreBefore: true, map: { 1090: {}, 1092: { content: '1092!' } } })
  expect(history().ids.length).toBeLessThan(199)
})

/** Random work of user, server and line; then everything is delivered. */
async function busyEvening(seed: number): Promise<void> {
  const random = mulberry32(seed)
  const pick = (count: number) => Math.floor(random() * count)
  const steps: (() => unknown)[] = [
    () => server.write(1 + pick(random() < 0.2 ? 70 : 3)),
    () => server.ids().length && server.edit(pick(server.ids().length)),
    () => server.ids().length && server.vote(pick(server.ids().length)),
    () =>
      server.ids().length &&
      server.remove(random() < 0.5 ? server.ids().length - 1 : pick(server.ids().length)),
    () => server.deliver(),
    () => {
      while (server.deliver());
    },
    () => server.answer(pick(server.asked.length)),
    () => server.answer(pick(server.asked.length)),
    () => server.answer(pick(server.asked.length)),
    () => random() < 0.2 && server.fail(pick(server.asked.length)),
    () => loadChannelMessages(CHANNEL),
    () => loadOlderMessages(CHANNEL),
    () => loadNewerMessages(CHANNEL),
    () => random() < 0.3 && loadNewestMessages(CHANNEL),
    () =>
      server.ids().length &&
      jumpToMessage({ id: server.ids()[pick(server.ids().length)]!, channelId: CHANNEL }),
    () => {
      if (random() > 0.15) return
      while (server.deliver());
      server.drop()
      server.write(pick(60))
      for (const change of ['remove', 'edit', 'vote'] as const)
        if (server.ids().length) server[change](pick(server.ids().length))
      server.reconnect()
    },
    () => {
      const { ids } = history()
      const id = random() < 0.5 ? null : (ids[pick(ids.length)] ?? null)
      topInSight.set(CHANNEL, () => id)
    },
  ]
  server.write(pick(140))
  for (let step = 0; step < 60; step++) {
    void steps[pick(steps.length)]!()
    await settled()
  }
  await finish(server)
  vi.advanceTimersByTime(5_000)
  void loadChannelMessages(CHANNEL)
  await finish(server)
}

test('whatever the order of answers and events, the history is a whole stretch of the channel', async () => {
  for (let seed = 1; seed <= Number(process.env.RUNS ?? 150); seed++) {
    forgetHistories()
    server = slowServer()
    useEntities.getState().reset()
    useEntities.getState().upsertChannel({ id: CHANNEL, type: 'dm', lastMessageId: null } as never)
    await busyEvening(seed)
    const { ids, map, loading, loaded, hasMoreBefore, hasMoreAfter } = history()
    const all = server.ids()
    const from = ids.length ? all.indexOf(ids[0]!) : 0
    const to = from + ids.length
    expect(loading, `seed ${seed}: still loading`).toBe(false)
    expect(ids, `seed ${seed}: a hole, or a deleted message`).toEqual(all.slice(from, to))
    expect(
      ids.map((id) => map[id]!.content),
      `seed ${seed}: old text`,
    ).toEqual(server.texts().slice(from, to))
    expect(
      ids.map((id) => map[id]!.poll!.voters),
      `seed ${seed}: old votes`,
    ).toEqual(server.votes().slice(from, to))
    if (loaded && !hasMoreAfter) expect(to, `seed ${seed}: lacks the present`).toBe(all.length)
    if (!hasMoreBefore) expect(from, `seed ${seed}: lacks the beginning`).toBe(0)
  }
})
