import { beforeEach, describe, expect, test, vi } from 'vitest'
import { held, openProgram } from './fake-call.ts'

vi.mock('livekit-client', () => import('./fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('./fake-pipeline.ts'))

type Program = Awaited<ReturnType<typeof openProgram>>
let program: Program
beforeEach(async () => {
  program = await openProgram()
})

const place = () => [program.call().status, program.call().channelId]
const rooms = () => program.Room.connected.map(({ url }) => url)

describe('where one ends up', () => {
  const steps: [string, (program: Program) => Promise<void>, string | null][] = [
    [
      'leaving and joining another at once',
      async ({ engine: { join, leave }, pass }) => {
        await join('A', 's')
        void leave()
        void join('B', 's')
        await pass()
      },
      'B',
    ],
    [
      'clicking two others from within a call',
      async ({ engine: { join }, pass }) => {
        await join('A', 's')
        void join('B', 's')
        void join('C', 's')
        await pass()
      },
      'C',
    ],
    [
      'leaving while the server thinks',
      async ({ engine: { join, leave }, pass }) => {
        void join('A', 's')
        await pass(0)
        void leave()
        await pass()
      },
      null,
    ],
    [
      'leaving while the room connects',
      async ({ engine: { join, leave }, pass, Room }) => {
        const connected = held()
        Room.connecting = () => connected.promise
        void join('A', 's')
        await pass()
        void leave()
        connected.release()
        await pass()
      },
      null,
    ],
    [
      'leaving while a lost call comes back',
      async ({ engine: { join, leave }, pass, Room }) => {
        await join('A', 's')
        Room.connected[0]!.end(9)
        const connected = held()
        Room.connecting = () => connected.promise
        await pass(2_100)
        void leave()
        connected.release()
        await pass(60_000)
      },
      null,
    ],
    [
      'joining another while a lost call comes back',
      async ({ engine: { join }, pass, Room }) => {
        await join('A', 's')
        Room.connected[0]!.end(9)
        await pass(1_900)
        void join('B', 's')
        await pass(60_000)
      },
      'B',
    ],
  ]
  test.each(steps)('%s', async (_, act, end) => {
    await act(program)
    expect(place()).toEqual(end ? ['connected', end] : ['idle', null])
    expect(rooms()).toEqual(end ? [end] : [])
    // One microphone, its copy of the processed voice and the pipeline's own output; nothing of earlier attempts.
    expect(program.FakeMedia.open.length).toBe(end ? 3 : 0)
    const said = program.told.findLast((line) => /join|leave/.test(line))
    expect(said).toContain(end ? `"channelId":"${end}"` : '/voice/leave')
  })
})

test('a goodbye that arrives after the next call has begun is followed by another join', async () => {
  const { engine, server, told, pass } = program
  const goodbye = held()
  const answer = server.answer.bind(server)
  server.answer = (path, body) => (path === '/voice/leave' ? goodbye.promise : answer(path, body))
  await engine.join('A', 's')
  void engine.leave()
  void engine.join('B', 's')
  await pass(10_000)
  expect(place()).toEqual(['connected', 'B'])
  const joins = () => told.filter((line) => line.includes('/voice/join')).length
  expect(joins()).toBe(2)
  goodbye.release()
  await pass()
  expect(joins()).toBe(3)
})

test('a join that fails is told once, and leaves nothing behind', async () => {
  const { engine, Room, pass, toasts, told, call } = program
  call().set({ outgoingCall: 'A' })
  Room.connecting = async () => Promise.reject(new Error('could not establish signal connection'))
  await engine.join('A', null)
  expect(toasts()).toEqual(['Falha ao entrar na chamada: o servidor de chamadas não respondeu'])
  await pass(60_000)
  expect(place()).toEqual(['failed', null])
  expect(call()).toMatchObject({ error: 'o servidor de chamadas não respondeu', outgoingCall: null })
  expect(told.filter((line) => /join|leave/.test(line)).length).toBe(2)
})

test('a server that says nothing of where the call is leaves nobody waiting', async () => {
  const { engine, server, toasts, call } = program
  server.answer = async () => undefined
  vi.spyOn(console, 'error').mockReturnValue()
  await engine.join('A', null)
  expect([toasts(), call().channelId]).toEqual([['Falha ao entrar na chamada: Algo deu errado'], null])
})

test('a state that was lost on its way is told again, while the call lasts, but not one that was refused', async () => {
  const { engine, server, told, pass } = program
  const { ApiError } = await import('#core/net/errors.ts')
  const states = () => told.filter((line) => line.includes('selfMute'))
  await engine.join('A', 's')
  await pass()
  const answer = server.answer.bind(server)
  server.answer = async () => Promise.reject(new Error('sem rede'))
  void engine.toggleMute()
  await pass()
  server.answer = answer
  told.length = 0
  await pass(60_000)
  expect(states()).toEqual([expect.stringContaining('"selfMute":true')])

  server.answer = async () => Promise.reject(new ApiError(409, '', 'Agora não'))
  told.length = 0
  void engine.toggleMute()
  await pass(60_000)
  expect(states()).toHaveLength(1)

  server.answer = async () => Promise.reject(new Error('sem rede'))
  void engine.toggleMute()
  await pass()
  void engine.leave()
  await pass()
  told.length = 0
  await pass(60_000)
  expect(states()).toEqual([])
})

test('a call that comes back offers camera and screen again, and opens neither by itself', async () => {
  const { engine, Room, pass, toasts, call } = program
  await engine.join('A', 's')
  await engine.setCamera(true)
  const { useEntities } = await import('#core/entities/store.ts')
  useEntities
    .getState()
    .setVoiceState({ userId: '1', channelId: 'A', selfVideo: true, selfStream: true } as never)
  Room.connected[0]!.end(9)
  expect(call().cameraOn).toBe(false)
  await pass(3_000)
  expect(call()).toMatchObject({ status: 'connected', cameraOn: false, screenOn: false })
  expect(toasts()).toEqual([
    'A chamada caiu e voltou, mas sem a sua câmera',
    'A chamada caiu e voltou, mas sem a sua tela',
  ])
})

test('who is not let in elsewhere stays in their call as it is', async () => {
  const { engine, server, Room, pass, toasts, told, call } = program
  await engine.join('A', 's')
  await engine.setCamera(true)
  engine.watchScreen('2', true)
  const [room] = Room.connected
  const answer = server.answer.bind(server)
  const asked = held()
  server.answer = (path, body) =>
    body.channelId === 'B'
      ? asked.promise.then(() => Promise.reject(new Error('o canal está cheio')))
      : answer(path, body)
  void engine.join('B', 's')
  await pass()
  expect([call().entering, ...place()]).toEqual(['B', 'connected', 'A'])
  told.length = 0
  asked.release()
  await pass()
  expect([call().entering, ...place()]).toEqual([null, 'connected', 'A'])
  expect([Room.connected, call().cameraOn, call().focusKey]).toEqual([[room], true, '2:screen'])
  expect(toasts()).toEqual(['Falha ao entrar na chamada: o canal está cheio'])
  // It may have taken the user out of the old call all the same.
  expect(told[0]).toBe('post /voice/join {"channelId":"A","returning":true}')
})

test('a server that ends the old call before it lets the user into the next one', async () => {
  const { engine, server, Room, pass, toasts } = program
  await engine.join('A', 's')
  const admission = await server.answer('/voice/join', { channelId: 'B' })
  const asked = held<unknown>()
  server.answer = () => asked.promise
  void engine.join('B', 's')
  await pass()
  Room.connected[0]!.end(4)
  await pass(5_000)
  asked.release(admission)
  await pass()
  expect([...place(), ...rooms(), ...toasts()]).toEqual(['connected', 'B', 'B'])
})

test('a call that was made small says nothing about the next one', async () => {
  const { engine, call } = program
  call().set({ smallCall: 'A' })
  await engine.join('A', null)
  expect(call().smallCall).toBeNull()
})

test('joining, leaving and joining while the engine loads keep their order', async () => {
  const { callEngine } = await import('../door.ts')
  await Promise.all([callEngine.join('A', 's'), callEngine.leave(), callEngine.join('B', 's')])
  expect(place()).toEqual(['connected', 'B'])
})

test('a lost connection is tried five times over 44 seconds', async () => {
  const { engine, Room, pass, toasts, call } = program
  await engine.join('A', 's')
  call().set({ activity: { game: 'g', url: 'u' }, focusKey: '2:screen' })
  Room.connecting = async () => Promise.reject(new Error('no answer'))
  Room.connected[0]!.end(9)
  for (const [at, attempts] of [
    [1_999, 0],
    [1, 1],
    [4_000, 2],
    [8_000, 3],
    [15_000, 4],
    [14_999, 4],
  ] as const) {
    await pass(at)
    expect([Room.all.length - 1, call().status]).toEqual([attempts, 'reconnecting'])
  }
  await pass(1)
  expect(place()).toEqual(['failed', null])
  expect(call()).toMatchObject({ error: 'Conexão de mídia perdida', activity: null, focusKey: null })
  expect(toasts()).toEqual(['A conexão com a chamada foi perdida'])
})

test('who went on at another computer is not taken out of the call there, and reads why this one is over', async () => {
  const { engine, server, Room, pass, toasts, told } = program
  const { ApiError } = await import('#core/net/errors.ts')
  await engine.join('A', 's')
  server.answer = async () => Promise.reject(new ApiError(409, '', 'Você entrou com outro aparelho'))
  Room.connected[0]!.end(9)
  await pass(3_000)
  expect([place()[0], toasts()]).toEqual(['failed', ['Você entrou com outro aparelho']])
  expect(told).toContain('post /voice/join {"channelId":"A","returning":true}')
})

test.each([
  ['removed', 4, 'idle', ['Você foi desconectado da chamada']],
  ['the room deleted', 5, 'idle', []],
  ['the same person joined elsewhere', 2, 'idle', ['Você entrou em uma chamada com outro aparelho']],
  ['any other reason', 9, 'connected', []],
])('the connection ends: %s', async (_, reason, status, said) => {
  const { engine, Room, pass, toasts, call } = program
  await engine.join('A', 's')
  Room.connected[0]!.end(reason)
  await pass(2_500)
  expect([call().status, toasts()]).toEqual([status, said])
  expect(Room.connected.length).toBe(status === 'idle' ? 0 : 1)
})
