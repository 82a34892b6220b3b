import { beforeEach, expect, test, vi } from 'vitest'
import { tellChannelsGone } from '#core/entities/gone.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { networkError } from '#core/net/errors.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { addLayer } from '#core/ui/layers/open-layers.ts'
import { useUi } from '#core/ui/store.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Message } from '#shared/protocol/records.ts'
import { createPoll, sendRoll } from './actions.ts'
import { retryPending, sendMessage } from './delivery.ts'
import { clearDrafts, draftOf, setDraft, useChosenFiles } from './drafts.ts'
import { isCopy } from './posting.ts'
import './register.ts'
import { useMessages } from './store.ts'
import { openEdit } from './targets.ts'

const CHANNEL = '7'
const message = (fields: Partial<Message>) =>
  ({
    channelId: CHANNEL,
    author: { id: '1', username: 'ana' },
    content: 'oi',
    reactions: [],
    attachments: [],
    mentions: [],
    ...fields,
  }) as Message

const pending = () => Object.values(useMessages.getState().pending)
const ids = () => useMessages.getState().ensure(CHANNEL).ids
const answered = () => new Promise<void>((resolve) => setImmediate(resolve))
/** Also the moment in which a broken line may still be heard of. */
const settled = async () => {
  await answered()
  vi.advanceTimersByTime(1000)
  await answered()
}
const file = (name: string, size = 3) => Object.defineProperty(new File([], name), 'size', { value: size })

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  api.token = 'token'
  useSession.setState({ user: { id: '1', username: 'ana' } as never, gateway: 'connected' })
  useMessages.getState().clearAll()
  useMessages.getState().merge(CHANNEL, [message({ id: '10' })], { hasMoreBefore: false })
  useEntities.getState().reset()
  useEntities.getState().upsertChannel({ id: CHANNEL, type: 'dm', lastMessageId: '10' } as never)
  useUi.setState({ toasts: [], replyTo: {}, view: { kind: 'home', tab: 'online' } })
})

function later<T>() {
  let resolve!: (value: T) => void
  let reject!: (reason: Error) => void
  const promise = new Promise<T>((...settle) => ([resolve, reject] = settle))
  return { promise, resolve, reject }
}

/** Posts wait until the test answers them. */
function holdPosts() {
  const { promise, ...settle } = later<Message>()
  return { post: vi.spyOn(api, 'request').mockReturnValue(promise), ...settle }
}

test.each([
  'answer, echo',
  'echo, answer',
  'echo, lost answer',
  'lost answer, echo',
  'lost answer, page',
  'lost answer, page without nonces',
])('one message and nothing pending after: %s', async (order) => {
  const { resolve, reject } = holdPosts()
  sendMessage(CHANNEL, 'oi')
  await settled()
  const sent = message({ id: '11', nonce: pending()[0]!.nonce })
  for (const step of order.split(', ')) {
    if (step === 'answer') resolve(sent)
    if (step === 'lost answer') reject(networkError())
    if (step === 'echo') dispatchGatewayEvent('MESSAGE_CREATE', sent)
    if (step === 'page') useMessages.getState().merge(CHANNEL, [sent])
    if (step === 'page without nonces')
      useMessages.getState().merge(CHANNEL, [message({ id: '10' }), message({ id: '11' })])
    await settled()
  }
  expect(ids()).toEqual(['10', '11'])
  expect(pending()).toEqual([])
})

/** Answers posts by hand, in any order, and everything else at once. */
function postsByHand(page: () => Message[] = () => []) {
  const posts: { content: string; answer: () => void; fail: (error: Error) => void }[] = []
  let id = 11
  vi.spyOn(api, 'request').mockImplementation((method, path, body) => {
    if (method !== 'POST') return Promise.resolve(page()) as never
    const { promise, resolve, reject } = later<Message>()
    const { content = path.split('/').at(-1)!, nonce } = body as Partial<Message>
    const answer = () => resolve(message({ id: String(id++), content, nonce }))
    posts.push({ content, answer, fail: reject })
    return promise as never
  })
  return posts
}
const texts = (list: { content: string }[]) => list.map(({ content }) => content)

test('messages go out in the order in which they were written, each after the one before', async () => {
  const posts = postsByHand()
  const upload = later<never[]>()
  vi.spyOn(api, 'upload').mockReturnValue(upload.promise)
  sendMessage(CHANNEL, 'foto', [file('1')])
  for (const text of ['um', 'dois', 'três']) sendMessage(CHANNEL, text)
  sendMessage('8', 'em outro canal')
  await settled()
  expect(texts(posts)).toEqual(['em outro canal'])
  upload.resolve([])
  for (const settle of ['answer', 'fail', 'answer'] as const) {
    await settled()
    posts.at(-1)![settle](networkError())
  }
  await settled()
  expect(texts(posts.slice(1))).toEqual(['foto', 'um', 'dois', 'três'])
  expect(pending().map(({ status }) => status)).toEqual(['failed', 'sending', 'sending'])
})

test('polls and draws keep the order, too, and one that was given up does not go out', async () => {
  const posts = postsByHand()
  const upload = later<never[]>()
  vi.spyOn(api, 'upload').mockReturnValue(upload.promise)
  sendMessage(CHANNEL, 'quem paga?', [file('conta')])
  const draw = sendRoll({ channelId: CHANNEL, args: '' }, { k: 'sortear' })
  const givenUp = expect(createPoll(CHANNEL, 'Onde?', ['a', 'b'], false, 'nonce')).rejects.toThrow(
    'Descartado',
  )
  void createPoll(CHANNEL, 'Quando?', ['a', 'b'], false)
  sendMessage(CHANNEL, 'depois')
  useMessages.getState().removePending('nonce')
  await settled()
  expect(posts).toEqual([])
  upload.resolve([])
  for (let at = 0; at < 4; at++) {
    await settled()
    posts[at]!.answer()
  }
  expect(await draw).toBe(true)
  await givenUp
  expect(texts(posts)).toEqual(['quem paga?', 'roll', 'polls', 'depois'])
})

test.each(['the socket', 'the request'])(
  'what was on its way when the line broke goes out again, before what was written since: %s hears of it first',
  async (first) => {
    const posts = postsByHand()
    sendMessage(CHANNEL, 'um')
    await settled()
    if (first === 'the request') posts[0]!.fail(networkError())
    await answered()
    useSession.setState({ gateway: 'reconnecting' })
    sendMessage(CHANNEL, 'dois')
    useSession.setState({ gateway: 'connected' })
    posts[0]!.fail(networkError())
    await settled()
    posts[1]!.answer()
    await settled()
    expect(texts(posts)).toEqual(['um', 'um', 'dois'])
  },
)

test('what is written while the server is away goes out when it is back', async () => {
  const posts = postsByHand()
  const upload = vi.spyOn(api, 'upload').mockResolvedValue([])
  useSession.setState({ gateway: 'reconnecting' })
  sendMessage(CHANNEL, 'foto', [file('1')])
  sendMessage(CHANNEL, 'um')
  await settled()
  expect([posts, upload.mock.calls, pending().map(({ status }) => status)]).toEqual([
    [],
    [],
    ['sending', 'sending'],
  ])
  useSession.setState({ gateway: 'connected' })
  await settled()
  posts[0]!.answer()
  await settled()
  expect(texts(posts)).toEqual(['foto', 'um'])
})

test.each([
  ['arrived', [message({ id: '9' }), message({ id: '11' })], 1],
  ['did not arrive', [message({ id: '9' }), message({ id: '12', author: { id: '2' } as never })], 2],
])('another try of what %s', async (_what, page, posted) => {
  const posts = postsByHand(() => page)
  const upload = vi.spyOn(api, 'upload').mockResolvedValue([])
  sendMessage(CHANNEL, 'oi')
  await settled()
  posts[0]!.fail(networkError('Sem rede'))
  await settled()
  expect(pending()[0]).toMatchObject({ status: 'failed', error: 'Sem rede' })
  const { nonce } = pending()[0]!
  retryPending(nonce)
  retryPending(nonce)
  await settled()
  posts[1]?.answer()
  await settled()
  expect([posts.length, pending(), ids()]).toEqual([posted, [], ['10', '11']])
  expect(upload).not.toHaveBeenCalled()
})

test('another try posts the same nonce without uploading again', async () => {
  const upload = vi.spyOn(api, 'upload').mockResolvedValue([{ id: '90' } as never])
  const request = vi.spyOn(api, 'request').mockRejectedValueOnce(networkError('Sem rede'))
  sendMessage(CHANNEL, '', [file('a.txt')])
  await settled()
  const { nonce, attachments } = pending()[0]!
  expect(attachments).toEqual([{ id: '90' }])
  request.mockImplementation(async (method) => (method === 'GET' ? [] : new Promise(() => {})) as never)
  retryPending(nonce)
  await settled()
  expect(upload).toHaveBeenCalledTimes(1)
  const posts = request.mock.calls.filter(([method]) => method === 'POST')
  expect(posts.map(([, , body]) => body)).toMatchObject([{ nonce }, { nonce }])
})

test('the copy that the browser posted by itself is taken back', async () => {
  const remove = vi.spyOn(api, 'delete').mockResolvedValue(undefined)
  holdPosts()
  sendMessage(CHANNEL, 'oi')
  await settled()
  const { nonce } = pending()[0]!
  for (const id of ['11', '12']) dispatchGatewayEvent('MESSAGE_CREATE', message({ id, nonce }))
  expect([ids(), remove.mock.calls]).toEqual([['10', '11'], [[`/channels/${CHANNEL}/messages/12`]]])
  expect(isCopy(message({ id: '13', nonce, author: { id: '2' } as never }))).toBe(false)
})

test('a message that fails out of sight tells so and leads there', async () => {
  vi.stubGlobal('document', { hasFocus: () => true })
  vi.spyOn(api, 'request').mockRejectedValue(networkError('Sem rede'))
  sendMessage(CHANNEL, 'oi')
  await settled()
  const [toast] = useUi.getState().toasts
  expect(toast).toMatchObject({ text: 'Mensagem não enviada: Sem rede', action: { label: 'Ver' } })
  toast!.action!.run()
  expect(useUi.getState().view).toEqual({ kind: 'dm', channelId: CHANNEL })
  sendMessage(CHANNEL, 'de novo')
  await settled()
  expect(useUi.getState().toasts[0]!.n).toBe(1)
  const closeMail = addLayer({ element: { matches: () => true } as never, close() {} })
  sendMessage(CHANNEL, 'mais uma')
  await settled()
  expect(useUi.getState().toasts[0]!.n).toBe(2)
  closeMail()
})

test('spoilers go up in a request of their own, which alone reports progress', async () => {
  const { post } = holdPosts()
  const progress: unknown[] = []
  const upload = vi.spyOn(api, 'upload').mockImplementation(async (files, onProgress) => {
    onProgress?.(0.5)
    progress.push(pending()[0]!.progress)
    return files.map(({ name }) => ({ id: name }) as never)
  })
  sendMessage(CHANNEL, 'x', [file('1'), file('2'), file('3')], { spoilers: [false, true, true] })
  await settled()
  expect(progress).toEqual([0, 0.5])
  expect(upload.mock.calls.map((call) => call[3]?.spoiler)).toEqual([undefined, true])
  expect(post.mock.calls[0]![2]).toMatchObject({ attachmentIds: ['1', '2', '3'] })
})

test.each(['before it is sent', 'while it goes up'])(
  'a file that changes %s is named, and everything else waits to be sent with it',
  async (when) => {
    const changed = file('conta.pdf')
    const change = () => {
      changed.slice = () => ({ arrayBuffer: () => Promise.reject(new Error('NotReadableError')) }) as never
    }
    if (when === 'before it is sent') change()
    vi.spyOn(api, 'upload').mockImplementation(async () => {
      change()
      throw networkError()
    })
    clearDrafts()
    setDraft(CHANNEL, 'e aí?')
    const photo = file('foto.png')
    sendMessage(CHANNEL, 'segue', [changed, photo], { spoilers: [false, true] })
    await settled()
    await settled()
    expect(pending()).toEqual([])
    expect(draftOf(CHANNEL).text).toBe('segue\ne aí?')
    expect(useChosenFiles.getState()[CHANNEL]).toMatchObject([{ file: photo, spoiler: true }])
    expect(useUi.getState().toasts[0]!.text).toContain('"conta.pdf"')
  },
)

test('an upload that ends after its owner signed out posts nothing', async () => {
  const { post } = holdPosts()
  const upload = later<never[]>()
  vi.spyOn(api, 'upload').mockReturnValue(upload.promise)
  sendMessage(CHANNEL, 'segredo', [file('1')])
  api.token = null
  await runSignOutSteps({ token: 'token', signal: new AbortController().signal })
  api.token = 'bruno'
  upload.resolve([])
  await settled()
  expect(post).not.toHaveBeenCalled()
  expect(pending()).toEqual([])
})

test('refuses files beyond the limits and says which', () => {
  holdPosts()
  vi.spyOn(api, 'upload').mockReturnValue(new Promise(() => {}))
  const max = LIMITS.ATTACHMENT_MAX_BYTES
  expect(sendMessage(CHANNEL, '', [file('ok', max)])).toBe(true)
  expect(sendMessage(CHANNEL, '', [file('ok'), file('foto\u202Egpj.exe', max + 1)])).toBe(false)
  expect(
    sendMessage(
      CHANNEL,
      '',
      Array.from({ length: 11 }, () => file('x')),
    ),
  ).toBe(false)
  expect(useUi.getState().toasts.map(({ text }) => text)).toEqual([
    '"fotogpj.exe" excede o limite de 25 MB',
    'Máximo de 10 arquivos por mensagem',
  ])
})

test('answers only a message that is still there', () => {
  holdPosts()
  const { setReply } = useUi.getState()
  setReply(CHANNEL, '10')
  sendMessage(CHANNEL, 'a')
  setReply(CHANNEL, '10')
  dispatchGatewayEvent('MESSAGE_DELETE', { channelId: CHANNEL, id: '10' })
  sendMessage(CHANNEL, 'b')
  expect(pending().map(({ replyToId }) => replyToId)).toEqual(['10', null])
})

test('what was written in a channel that goes is there when it comes back', async () => {
  const { reject } = holdPosts()
  sendMessage(CHANNEL, 'enviada')
  reject(networkError())
  await settled()
  setDraft(CHANNEL, 'começada')
  useUi.getState().setEditing({ channelId: CHANNEL, messageId: '10' })
  openEdit.draft = { text: 'corrigida', labels: new Map() }
  tellChannelsGone([CHANNEL])
  expect(pending()).toEqual([])
  expect(draftOf(CHANNEL).text).toBe('enviada\ncomeçada\ncorrigida')
  expect(useUi.getState().toasts.at(-1)?.action?.label).toBe('Copiar')
})
