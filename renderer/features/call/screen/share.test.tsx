import { beforeEach, expect, test, vi } from 'vitest'
import type { NativeStreamEvent, NativeStreamOptions } from '#shared/host/bridge.ts'
import { held, openProgram } from '../engine/fake-call.ts'

vi.mock('livekit-client', () => import('../engine/fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('../engine/fake-pipeline.ts'))

let program: Awaited<ReturnType<typeof openProgram>>
/** What the stream engine was told, in order. */
let native: string[]
beforeEach(async () => {
  program = await openProgram()
  native = []
  const { start, stop } = program.host.nativeStream
  start.mockImplementation((async ({ video = true, encoder, convert }: NativeStreamOptions) => {
    native.push(video ? `start ${encoder} ${convert}` : 'start sound')
  }) as never)
  stop.mockImplementation(async () => void native.push('stop'))
  program.call().set({ muted: true })
  await program.engine.join('A', 's')
  await program.pass()
})

const withNative = () =>
  program.useSession.setState(({ appInfo }) => ({ appInfo: { ...appInfo!, nativeStream: true } }))
const say = (event: Partial<NativeStreamEvent> & { t: string }) =>
  program.host.nativeStream.onEvent.mock.calls[0]![0](event)
const ready = { t: 'ready', backend: 'nvenc', gpu: 'G', width: 1920, height: 1080, fps: 30 } as const
const published = () => program.Room.connected[0]?.localParticipant.getTrackPublication('screen_share')
const shares = () => [program.call().screenOn, program.FakeMedia.open.length]

test.each([
  ['stopped', () => program.engine.stopScreenShare()],
  ['the call left', () => program.engine.leave()],
  ['another call joined', () => program.engine.join('B', 's')],
])('a share that starts too late does not start: %s', async (_, meanwhile) => {
  withNative()
  const token = held<object>()
  program.server.answer = async (path, body) =>
    path === '/voice/stream-token'
      ? token.promise
      : { url: body.channelId, iceServers: [], canPublishSources: [] }
  void program.engine.startScreenShare('screen:1', true)
  await program.pass()
  void meanwhile()
  await program.pass()
  token.release({ url: 'u', token: 't', iceServers: [] })
  await program.pass(5_000)
  expect([shares(), native.filter((line) => line.startsWith('start'))]).toEqual([[false, 0], []])
})

test("the sound of a page's share ends with it, even when it starts late", async () => {
  withNative()
  const started = held()
  program.host.nativeStream.start.mockImplementationOnce(async () => {
    native.push('start sound')
    await started.promise
  })
  await program.engine.startScreenShare('window:1', true, '720p30', true)
  await program.pass()
  expect([shares(), Boolean(published())]).toEqual([[true, 1], true])
  await program.engine.stopScreenShare()
  expect([shares(), published()]).toEqual([[false, 0], undefined])
  started.release()
  await program.pass()
  expect(native).toEqual(['start sound', 'stop', 'stop'])
})

test('changing what is shared is no new start, and a closed window ends the share', async () => {
  const { engine, call, told, pass } = program
  for (let time = 0; time < 7; time++) await engine.startScreenShare(`window:${time}`, false)
  expect(shares()).toEqual([true, 1])
  expect(program.host.screen.select).toHaveBeenLastCalledWith('window:6', false)
  expect(program.host.setSharing.mock.calls).toEqual([[true]])
  const { track } = published()!
  track.media.stop()
  track.media.dispatchEvent(new Event('ended'))
  await program.Room.connected[0]!.localParticipant.unpublishTrack(track)
  await pass()
  expect(call().screenOn).toBe(false)
  expect(told.at(-1)).toContain('"selfStream":false')
  expect(program.toasts()).toEqual(['A transmissão parou: a janela ou tela foi fechada.'])
})

test('a share by the stream engine ends with the right to share', async () => {
  withNative()
  await program.engine.startScreenShare('screen:1', true)
  program.Room.connected[0]!.permit(1, 2, 3)
  await program.pass()
  expect([program.call().screenOn, native]).toEqual([true, ['start auto auto']])
  program.Room.connected[0]!.permit(1, 2)
  await program.pass()
  expect([program.call().screenOn, native.at(-1)]).toEqual([false, 'stop'])
})

test('a stream engine that hangs is helped down step by step, and remembered', async () => {
  withNative()
  const { engine, pass } = program
  void engine.startScreenShare('screen:1', true)
  await pass()
  const hang = async (stage: string) => {
    say(ready)
    say({ t: 'warn', code: 'loop_stalled', msg: 'm', stage })
    await pass(8_100)
  }
  await hang('conversão')
  await hang('codificador: envio')
  await hang('captura')
  expect(native).toEqual([
    'start auto auto',
    'stop',
    'start auto shader',
    'stop',
    'start software shader',
    'stop',
    'start sound',
  ])
  expect(shares()).toEqual([true, 1])
  const settings = await import('./native-settings.ts')
  expect([settings.nativeAvailable(), settings.nativeStalledBefore()]).toEqual([false, true])
})

test('one that never gets ready gives way to the page; a normal end says nothing', async () => {
  withNative()
  const { engine, pass, toasts } = program
  void engine.startScreenShare('screen:1', false)
  await pass()
  say({ t: 'exit', code: 3 })
  await pass()
  expect([shares(), Boolean(published()), toasts()]).toEqual([
    [true, 1],
    true,
    ['A transmissão pela placa de vídeo não iniciou neste computador. Usando o modo compatível.'],
  ])
  await engine.stopScreenShare()
  await pass(600_000)
  void engine.startScreenShare('screen:1', false)
  await pass()
  say(ready)
  say({ t: 'stopped', reason: 'parado' })
  await pass()
  expect([shares(), toasts()]).toEqual([[false, 0], []])
})

test('a picture of the share goes to the server after four seconds and then every ten minutes', async () => {
  const pictures = () => program.told.filter((line) => line.includes('stream-preview')).length
  program.host.screen.thumbnail.mockResolvedValue('data:image/jpeg;base64,AA' as never)
  void program.engine.startScreenShare('screen:1', false)
  await program.pass(3_900)
  expect(pictures()).toBe(0)
  await program.pass(200)
  expect(pictures()).toBe(1)
  await program.pass(600_000)
  expect(pictures()).toBe(2)
  await program.engine.stopScreenShare()
  await program.pass(700_000)
  expect(pictures()).toBe(2)
})

test.each([
  [null, '1080p30'],
  ['fluida', '1080p60'],
  ['original', 'original'],
  ['toString', '1080p30'],
])('a stored quality %s reads as %s', async (stored, quality) => {
  const { currentScreenQuality, pagePreset } = await import('./presets.ts')
  if (stored) localStorage.setItem('kiv.screenQuality', stored)
  else localStorage.clear()
  expect(currentScreenQuality()).toBe(quality)
  expect(pagePreset('original')).toMatchObject({ fps: 30, bitrate: 14_000_000 })
})
