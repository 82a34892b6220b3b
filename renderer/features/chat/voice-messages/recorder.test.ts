import { beforeEach, expect, type MockInstance, test, vi } from 'vitest'
import { tellChannelsGone } from '#core/entities/gone.ts'
import { api } from '#core/net/api.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import '../register.ts'
import { useMessages } from '../store.ts'
import {
  discardRecording,
  pauseRecording,
  recordedMs,
  resumeRecording,
  sendVoiceRecording,
  startVoiceRecording,
  useVoiceRecorder,
} from './recorder.ts'
import { VOICE_MAX_MS } from './waveform.ts'

class FakeRecorder {
  static isTypeSupported = (type: string) => type.startsWith('audio/ogg')
  state = 'inactive'
  ondataavailable = (_event: { data: Blob }) => {}
  onstop = () => {}
  constructor() {
    recorders.push(this)
  }
  start = () => void (this.state = 'recording')
  pause = () => this.change('recording', 'paused')
  resume = () => this.change('paused', 'recording')
  stop = () => {
    if (this.state === 'inactive') throw new Error('InvalidStateError')
    this.state = 'inactive'
    queueMicrotask(() => {
      this.ondataavailable({ data: new Blob(['som']) })
      this.onstop()
    })
  }
  private change(from: string, to: string) {
    if (this.state !== from) throw new Error('InvalidStateError')
    this.state = to
  }
}

const recorders: FakeRecorder[] = []
let openMicrophone: MockInstance<() => Promise<unknown>>
const stopTrack = vi.fn()
const stream = () => ({ getTracks: () => [{ stop: stopTrack }] })
const state = useVoiceRecorder.getState
const toasts = () => useUi.getState().toasts.map(({ text }) => text)
const sent = () => Object.values(useMessages.getState().pending)
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
  const node = { connect: () => {}, fftSize: 0, getFloatTimeDomainData: () => {} }
  vi.stubGlobal(
    'AudioContext',
    class {
      createAnalyser = () => node
      createMediaStreamSource = () => node
      close = async () => {}
    },
  )
  vi.stubGlobal('MediaRecorder', FakeRecorder)
  openMicrophone = vi.fn(async () => stream())
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: openMicrophone } })
  vi.spyOn(api, 'upload').mockReturnValue(new Promise(() => {}))
  stopTrack.mockClear()
  discardRecording()
  useMessages.getState().clearAll()
  useUi.setState({ toasts: [] })
  useSession.setState({ meta: null })
})

test('deleted while the microphone opens: it closes again, and the next recording works', async () => {
  let open = (_stream: unknown) => {}
  openMicrophone.mockReturnValueOnce(new Promise((resolve) => (open = resolve)))
  const first = startVoiceRecording('1')
  discardRecording()
  const second = startVoiceRecording('2')
  open(stream())
  await Promise.all([first, second])
  expect(stopTrack).toHaveBeenCalledOnce()
  expect(state()).toMatchObject({ channelId: '2', phase: 'rec' })
  await startVoiceRecording('1')
  expect(toasts()).toEqual(['Você já está gravando uma mensagem de voz em outra conversa'])
})

test.each([
  ['signing out', () => runSignOutSteps({ token: null, signal: AbortSignal.abort() })],
  ['the end of its channel', async () => tellChannelsGone(['1'])],
])('%s ends the recording', async (_, end) => {
  await startVoiceRecording('1')
  await end()
  expect(stopTrack).toHaveBeenCalled()
  expect([state().phase, recorders.at(-1)!.state]).toEqual(['idle', 'inactive'])
})

test('pauses are not counted; the parts go out as one file', async () => {
  await startVoiceRecording('1')
  await pass(30_000)
  pauseRecording()
  await pass(99_000)
  resumeRecording()
  await pass(20_000)
  expect(recordedMs(state())).toBe(50_000)
  await sendVoiceRecording()
  expect(sent()).toMatchObject([
    { channelId: '1', voice: { ms: 50_000 }, files: [{ name: 'mensagem-de-voz.ogg', type: 'audio/ogg' }] },
  ])
  expect([state().phase, stopTrack.mock.calls.length]).toEqual(['idle', 1])
})

test.each([
  [699, 0, ['Áudio curto demais']],
  [700, 1, []],
])('after %i ms %i message goes out', async (ms, messages, texts) => {
  await startVoiceRecording('1')
  await pass(ms)
  await sendVoiceRecording()
  expect([sent().length, toasts(), state().phase]).toEqual([messages, texts, 'idle'])
})

test('an hour is the limit', async () => {
  await startVoiceRecording('1')
  // Not by its timer: a hidden window lets it run late.
  const late = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + VOICE_MAX_MS + 400)
  await pass(50)
  late.mockRestore()
  expect(state().phase).toBe('paused')
  resumeRecording()
  expect(toasts()).toEqual([
    'Chegou no limite de 1:00:00. Envie ou apague a gravação.',
    'A gravação já chegou no limite',
  ])
  await sendVoiceRecording()
  expect(sent()).toMatchObject([{ voice: { ms: VOICE_MAX_MS } }])
})

test('an unplugged microphone stops the clock; what was said until then can be sent', async () => {
  await startVoiceRecording('1')
  await pass(2000)
  recorders.at(-1)!.stop()
  await pass(5000)
  expect(state()).toMatchObject({ phase: 'paused', acc: 2000 })
  expect(toasts()).toEqual(['O microfone parou. Envie ou apague o que já foi gravado.'])
  pauseRecording()
  resumeRecording()
  await sendVoiceRecording()
  expect(sent()).toMatchObject([{ voice: { ms: 2000 } }])
})

test('a recording that the server would refuse is kept', async () => {
  useSession.setState({ meta: { limits: { attachmentMaxBytes: 2 } } as never })
  await startVoiceRecording('1')
  await pass(2000)
  await sendVoiceRecording()
  expect([state().phase, sent()]).toEqual(['paused', []])
})

test.each([
  ['NotAllowedError', 'Sem permissão para usar o microfone'],
  ['NotReadableError', 'em uso por outro aplicativo'],
])('%s: "… %s …"', async (name, text) => {
  openMicrophone.mockRejectedValue(new DOMException('', name))
  await startVoiceRecording('1')
  expect([state().phase, toasts()]).toEqual(['idle', [expect.stringContaining(text)]])
})
