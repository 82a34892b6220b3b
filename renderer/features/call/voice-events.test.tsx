import { beforeEach, describe, expect, test, vi } from 'vitest'
import { held, openProgram } from './engine/fake-call.ts'

vi.mock('livekit-client', () => import('./engine/fake-livekit.ts'))
vi.mock('./audio/mic-pipeline.ts', () => import('./engine/fake-pipeline.ts'))

let program: Awaited<ReturnType<typeof openProgram>>
let tell: (name: string, payload: unknown) => unknown
let entities: Awaited<typeof import('#core/entities/store.ts')>['useEntities']
let cues: string[]
beforeEach(async () => {
  program = await openProgram()
  cues = []
  const sound = await import('#core/sound/play-cue.ts')
  vi.spyOn(sound, 'playCue').mockImplementation((cue) => void cues.push(cue))
  entities = (await import('#core/entities/store.ts')).useEntities
  entities.setState({ channels: { A: { id: 'A' } as never } })
  await import('./register.ts')
  tell = (await import('#core/net/events.ts')).dispatchGatewayEvent
})

const bruno = { id: '2', username: 'bruno', displayName: 'Bruno' } as never
const state = (userId: string, channelId: string, more: object = {}) => ({
  userId,
  channelId,
  serverId: 's',
  selfStream: false,
  serverMute: false,
  watching: null,
  joinedAt: 1,
  ...more,
})
async function joinCall(channelId = 'A') {
  const { callEngine } = await import('./door.ts')
  await callEngine.join(channelId, 's')
  tell('VOICE_STATE_UPDATE', state('1', channelId))
  await program.pass()
  cues.length = 0
  return callEngine
}
const place = () => program.call().channelId

describe('ringing', () => {
  test('rings until it is answered elsewhere, or for a minute at most', async () => {
    const ring = () => tell('CALL_RING', { channelId: 'D', caller: bruno, video: false })
    ring()
    expect(program.host.notify).toHaveBeenCalledWith({
      title: 'Chamada recebida',
      body: 'Bruno está ligando',
      tag: 'call:D',
      silent: false,
    })
    // After a reconnection the server tells of it again.
    ring()
    await program.pass(5_000)
    expect(cues).toEqual(['ring', 'ring', 'ring'])
    expect(program.host.notify).toHaveBeenCalledOnce()
    tell('CALL_RING_CANCEL', { channelId: 'D', reason: 'answered' })
    await program.pass(5_000)
    expect([cues.length, program.call().incomingCall]).toEqual([3, null])
    ring()
    await program.pass(70_000)
    expect(program.call().incomingCall).toBeNull()
  })

  test('falls silent for who asks not to be disturbed meanwhile', async () => {
    tell('CALL_RING', { channelId: 'D', caller: bruno, video: false })
    program.useSession.setState(({ user }) => ({ user: { ...user!, status: 'dnd' } }))
    await program.pass(5_000)
    expect([cues, program.call().incomingCall?.channelId]).toEqual([['ring'], 'D'])
  })

  test('of several who ring each has their turn, and who gave up has none', async () => {
    const shown = () => program.call().incomingCall?.channelId
    for (const channelId of ['D', 'E', 'F', 'G'])
      tell('CALL_RING', { channelId, caller: bruno, video: false })
    tell('CALL_RING_CANCEL', { channelId: 'E', reason: 'canceled' })
    expect(shown()).toBe('D')
    program.call().set({ incomingCall: null })
    expect(shown()).toBe('F')
    const { runSignOutSteps } = await import('#core/session/steps.ts')
    void runSignOutSteps({ token: null, signal: AbortSignal.abort() })
    expect(shown()).toBeUndefined()
  })

  test('the next account speaks with its own voice', async () => {
    const { useVoiceFx, voiceFxActions } = await import('./audio/voice-fx.ts')
    const { runSignOutSteps } = await import('#core/session/steps.ts')
    voiceFxActions.pick('robo')
    void runSignOutSteps({ token: null, signal: AbortSignal.abort() })
    expect(useVoiceFx.getState().on).toBeNull()
  })

  test('who does not want to be disturbed sees it without a sound', () => {
    program.useSession.setState({ user: { id: '1', username: 'ana', status: 'dnd' } as never })
    tell('CALL_RING', { channelId: 'D', caller: bruno, video: false })
    expect(program.call().incomingCall?.channelId).toBe('D')
    expect([cues, program.host.notify.mock.calls]).toEqual([[], []])
  })

  test.each([
    ['declined', ['A chamada foi recusada']],
    ['timeout', ['Ninguém atendeu']],
    ['answered', []],
  ])('a call of one’s own ends: %s', (reason, said) => {
    program.call().set({ outgoingCall: 'D' })
    tell('CALL_RING_CANCEL', { channelId: 'D', reason })
    expect([program.call().outgoingCall, program.toasts()]).toEqual([null, said])
  })

  test('whoever is in the call has answered it, whether or not the server says so', () => {
    program.call().set({ outgoingCall: 'D' })
    tell('VOICE_STATE_UPDATE', state('2', 'E'))
    expect(program.call().outgoingCall).toBe('D')
    tell('VOICE_STATE_UPDATE', state('2', 'D'))
    expect(program.call().outgoingCall).toBeNull()

    tell('CALL_RING', { channelId: 'E', caller: bruno, video: false })
    // On another device.
    tell('VOICE_STATE_UPDATE', state('1', 'E'))
    expect(program.call().incomingCall).toBeNull()
  })

  test('who comes to a call that runs already calls nobody', async () => {
    const { startCall } = await import('./start-call.ts')
    tell('VOICE_STATE_UPDATE', state('2', 'D'))
    void startCall('D', false)
    expect(program.call().outgoingCall).toBeNull()
    void startCall('E', false)
    expect(program.call().outgoingCall).toBe('E')
  })

  test('who calls the same person again waits a whole minute once more', async () => {
    program.call().set({ outgoingCall: 'D' })
    await program.pass(40_000)
    program.call().set({ outgoingCall: null })
    program.call().set({ outgoingCall: 'D' })
    await program.pass(40_000)
    expect(program.call().outgoingCall).toBe('D')
  })
})

test('the others are heard coming and going, but not when the user’s own connection does', async () => {
  await joinCall()
  await program.pass(5_000)
  const [room] = program.Room.connected
  const other = { identity: '2' }
  const come = () => {
    room!.emit('participantConnected', other)
    room!.emit('trackPublished', { source: 'camera' }, other)
  }
  room!.emit('participantDisconnected', other)
  room!.emit('reconnecting')
  await program.pass(10_000)
  room!.emit('reconnected')
  come()
  await program.pass(5_000)
  expect(cues).toEqual([])
  room!.emit('participantDisconnected', other)
  await program.pass()
  come()
  expect(cues).toEqual(['leave', 'join', 'camera'])
  room!.end(4)
  expect(cues.slice(3)).toEqual(['leave'])
})

test('a moderator moves the user to another room', async () => {
  await joinCall()
  await program.engine.setCamera(true)
  entities.setState({ users: { 2: bruno }, channels: { B: { id: 'B', name: 'Sala 2' } as never } })
  tell('VOICE_MOVE', { fromChannelId: 'X', channelId: 'B', serverId: 's', byUserId: '2' })
  tell('VOICE_MOVE', { fromChannelId: 'A', channelId: 'B', serverId: 's', byUserId: '2' })
  await program.pass()
  expect([place(), program.Room.connected.length, program.toasts()]).toEqual([
    'B',
    1,
    ['Bruno moveu você para Sala 2', 'Você mudou de canal, mas sem a sua câmera'],
  ])
  // The old room's removal may come last; the user is in the new one.
  tell('VOICE_STATE_UPDATE', state('1', 'B'))
  tell('VOICE_STATE_REMOVE', { userId: '1', channelId: 'A' })
  expect(entities.getState().voiceStates['1']?.channelId).toBe('B')
})

test('removed from the call by the server, unless a new state follows', async () => {
  await joinCall()
  tell('VOICE_STATE_REMOVE', { userId: '1', channelId: 'A' })
  await program.pass(1_000)
  tell('VOICE_STATE_UPDATE', state('1', 'A'))
  await program.pass(1_000)
  expect(place()).toBe('A')
  tell('VOICE_STATE_REMOVE', { userId: '1', channelId: 'A' })
  await program.pass(1_600)
  expect(place()).toBeNull()
  expect(program.told.filter((line) => line.includes('/voice/leave'))).toEqual([])
})

test('removed by the server while the call still connects', async () => {
  await joinCall()
  program.call().set({ status: 'connecting' })
  tell('VOICE_STATE_REMOVE', { userId: '1', channelId: 'A' })
  await program.pass(2_000)
  expect(place()).toBe('A')
  program.call().set({ status: 'connected' })
  await program.pass(1_600)
  expect(place()).toBeNull()
})

test('nobody counts as removed while the gateway is away', async () => {
  await joinCall()
  tell('VOICE_STATE_REMOVE', { userId: '1', channelId: 'A' })
  program.useSession.setState({ gateway: 'reconnecting' })
  await program.pass(1_600)
  expect(place()).toBe('A')
})

test('a call ends when the user joins another with another device', async () => {
  await joinCall()
  tell('VOICE_STATE_UPDATE', state('1', 'B'))
  await program.pass(1_600)
  expect([place(), program.Room.connected.length]).toEqual([null, 0])
  expect(program.told.filter((line) => line.includes('/voice/leave'))).toEqual([])
})

test('somebody who begins to watch the same screen is heard', async () => {
  const callEngine = await joinCall()
  for (const other of [state('2', 'A', { selfStream: true }), state('3', 'A')])
    tell('VOICE_STATE_UPDATE', other)
  tell('VOICE_STATE_UPDATE', state('3', 'A', { watching: '2' }))
  expect(cues).toEqual([])
  await callEngine.watchScreen('2', true)
  tell('VOICE_STATE_UPDATE', state('3', 'A'))
  tell('VOICE_STATE_UPDATE', state('3', 'A', { watching: '2' }))
  tell('VOICE_STATE_REMOVE', { userId: '3', channelId: 'A' })
  expect(cues).toEqual(['streamOut', 'streamIn', 'streamOut'])
})

test('after a reconnection the user returns to a call that the server has lost', async () => {
  await joinCall()
  const { runReadySteps } = await import('#core/session/steps.ts')
  const joins = () => program.told.filter((line) => line.includes('/voice/join')).length
  const reconnect = async () => {
    runReadySteps({} as never, { before: { id: '1' } as never })
    await program.pass()
  }
  entities.getState().setVoiceState(state('1', 'A', { serverMute: true }) as never)
  // Answered while the line was down.
  program.call().set({ outgoingCall: 'A' })
  entities.getState().setVoiceState(state('2', 'A') as never)
  await reconnect()
  expect([joins(), program.call().muted, program.call().outgoingCall]).toEqual([1, true, null])
  entities.setState({ voiceStates: {} })
  program.call().set({ incomingCall: { channelId: 'D', caller: bruno, video: false }, outgoingCall: 'E' })
  await program.engine.setCamera(true)
  program.engine.watchScreen('2', true)
  const stays = { activity: { game: 'g', url: 'u' }, focusKey: 'activity' }
  program.call().set(stays)
  await reconnect()
  expect([joins(), place(), program.Room.connected.length]).toEqual([2, 'A', 1])
  expect([program.call(), program.engine.watched.has('2')]).toEqual([expect.objectContaining(stays), true])
  expect(program.call()).toMatchObject({ incomingCall: null, outgoingCall: null, cameraOn: false })
  const said = ['A chamada caiu e voltou, mas sem a sua câmera']
  expect(program.toasts()).toEqual(said)
  entities.setState({ channels: {} })
  await reconnect()
  expect([joins(), place(), program.toasts()]).toEqual([2, null, said])
  await program.engine.leave()
  await reconnect()
  expect([joins(), place()]).toEqual([2, null])
})

test('a call whose sound is lost as well is still tried again once the server is back without it', async () => {
  await joinCall()
  await program.engine.setCamera(true)
  const { runReadySteps } = await import('#core/session/steps.ts')
  program.Room.connecting = async () => Promise.reject(new Error('no answer'))
  program.Room.connected[0]!.end(9)
  entities.setState({ voiceStates: {} })
  runReadySteps({} as never, { before: { id: '1' } as never })
  await program.pass(3_000)
  program.Room.connecting = async () => {}
  await program.pass(10_000)
  expect([place(), program.call().status]).toEqual(['A', 'connected'])
  expect(program.toasts()).toEqual(['A chamada caiu e voltou, mas sem a sua câmera'])
})

test('a nap ends no call, but who closed the computer for longer is not in it when they open it', async () => {
  await joinCall()
  const wakeAfter = async (ms: number) => {
    vi.setSystemTime(Date.now() + ms)
    for (const [wake] of program.host.onResume.mock.calls) wake()
    await program.pass()
    return [place(), program.heard(), program.toasts()]
  }
  expect(await wakeAfter(200_000)).toEqual(['A', true, []])
  const said = ['Você saiu da chamada enquanto o computador dormia']
  expect(await wakeAfter(400_000)).toEqual([null, false, said])
  expect(await wakeAfter(400_000)).toEqual([null, false, said])
  // It would end the call that the user is in at another computer.
  expect(program.told.filter((line) => line.includes('/voice/leave'))).toEqual([])
})

test('a server that restarts while the user joins gets them back', async () => {
  const { callEngine } = await import('./door.ts')
  const connected = held()
  program.Room.connecting = () => connected.promise
  void callEngine.join('A', 's')
  await program.pass()
  const { runReadySteps } = await import('#core/session/steps.ts')
  runReadySteps({} as never, { before: { id: '1' } as never })
  connected.release()
  await program.pass(2_000)
  expect(program.told.filter((line) => line.includes('/voice/join'))).toHaveLength(2)
  expect([place(), program.Room.connected.length]).toEqual(['A', 1])
})

test('a call ends with its channel', async () => {
  await joinCall()
  const { tellChannelsGone } = await import('#core/entities/gone.ts')
  tellChannelsGone(['X'])
  await program.pass()
  expect(place()).toBe('A')
  tellChannelsGone(['X', 'A'])
  await program.pass()
  expect([place(), program.Room.connected.length, program.FakeMedia.open]).toEqual([null, 0, []])
})

test('tells of clips that others keep for themselves, in the own call alone', async () => {
  await joinCall()
  entities.getState().upsertUsers([bruno])
  const { useUi } = await import('#core/ui/store.ts')
  tell('CALL_CLIP', { channelId: 'A', userId: '2', clipId: 'c' })
  tell('CALL_CLIP', { channelId: 'B', userId: '2' })
  expect(useUi.getState().toasts).toEqual([])
  tell('CALL_CLIP', { channelId: 'A', userId: '2' })
  expect(useUi.getState().toasts).toMatchObject([{ text: 'Bruno criou um clipe da call' }])
})
