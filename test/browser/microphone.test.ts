import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Pipeline from '../../renderer/features/call/audio/mic-pipeline.ts'
import type * as Effects from '../../renderer/features/call/audio/voice-fx.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

/** Sends a tone of 0.1 (peak) through the pipeline and measures what the call would get. */
async function speak({ MicPipeline }: typeof Pipeline, { voiceFxActions }: typeof Effects) {
  // The pipeline gets a context that renders only when the test says so; plain nodes stand for the tracks.
  const context = new OfflineAudioContext(1, 48_000 * 300, 48_000)
  const [suspend, resume] = [context.suspend.bind(context), context.resume.bind(context)]
  const nothing = async () => {}
  const microphone = new GainNode(context)
  Object.assign(context, { resume: nothing, close: nothing, createMediaStreamSource: () => microphone })
  class Output extends GainNode {
    stream = { getAudioTracks: () => [this] }
  }
  const real = { AudioContext, MediaStreamAudioDestinationNode }
  Object.assign(window, {
    AudioContext: function () {
      return context
    },
    MediaStream: Object,
    MediaStreamAudioDestinationNode: Output,
    // Its watchdog would take the held clock for a fault.
    setInterval: () => 0,
  })
  const track = new EventTarget() as MediaStreamTrack

  const ECHO = `registerProcessor('echo', class extends AudioWorkletProcessor {
    constructor() { super(); this.port.onmessage = () => this.port.postMessage(0) }
    process() { return true }
  })`
  await context.audioWorklet.addModule(URL.createObjectURL(new Blob([ECHO], { type: 'text/javascript' })))
  const { port } = new AudioWorkletNode(context, 'echo')
  /** The sound's thread has heard all that it was told before, and has been heard. */
  const inStep = () =>
    new Promise((answered) => {
      port.onmessage = answered
      port.postMessage(0)
    })
  const render = async (seconds: number) => {
    await inStep()
    const isFirst = context.currentTime === 0
    const paused = suspend(context.currentTime + seconds)
    void (isFirst ? context.startRendering() : resume())
    await paused
    await inStep()
  }
  const tone = new OscillatorNode(context, { frequency: 440 })
  const quiet = new GainNode(context, { gain: 0.1 })
  tone.connect(quiet).connect(microphone)
  tone.start()

  const troubles: string[] = []
  const settings = {
    inputVolume: 1,
    noise: 'off',
    noiseStrength: 100,
    echoCancellation: false,
    autoGainControl: false,
    gate: 'open',
    thresholdDb: -55,
  } as const
  const pipeline = new MicPipeline(settings)
  pipeline.onTrouble = (event, detail) => troubles.push(`${event} ${detail}`)
  let reports = 0
  pipeline.onLevel = () => reports++
  await pipeline.setInput(track)

  const listen = (heard: MediaStreamTrack) => {
    const probe = new AnalyserNode(context, { fftSize: 4096 })
    ;(heard as unknown as Output).connect(probe)
    const samples = new Float32Array(4096)
    return {
      peak: async () => {
        await render(0.4)
        probe.getFloatTimeDomainData(samples)
        return Math.round(Math.max(...samples) * 100) / 100
      },
      pitch: () => {
        const bins = new Float32Array(probe.frequencyBinCount)
        probe.getFloatFrequencyData(bins)
        return (bins.indexOf(Math.max(...bins)) * 48_000) / 4096
      },
    }
  }
  const voice = listen(pipeline.track)
  const fx = listen(pipeline.fxTrack()!)
  const open = await voice.peak()
  const reportsWhileOpen = reports
  await pipeline.update({ inputVolume: 2 })
  const loud = await voice.peak()
  await pipeline.update({ gate: 'ptt', inputVolume: 1 })
  const released = await voice.peak()
  pipeline.setPtt(true)
  const held = await voice.peak()
  pipeline.setSending(false)
  const notSending = [await voice.peak(), await fx.peak()]
  pipeline.setSending(true)
  voiceFxActions.tweak({ pitch: 12 })
  await fx.peak()
  const pitch = fx.pitch()
  // What the user says in a cave to themselves alone does not ring on in the call.
  pipeline.setSending(false)
  voiceFxActions.tweak({ cave: 1 })
  await pipeline.monitor(true)
  await fx.peak()
  pipeline.setPtt(false)
  await pipeline.monitor(false)
  pipeline.setSending(true)
  const echo = await fx.peak()
  pipeline.setPtt(true)

  await pipeline.update({ noise: 'ai' })
  // The denoiser is silent until its own thread has built the model.
  while ((await voice.peak()) === 0) await new Promise((next) => setTimeout(next, 100))
  const denoised = await voice.peak()
  // With half the strength the untouched tone comes back at 0.3 of its level.
  await pipeline.update({ noiseStrength: 50 })
  const mixed = await voice.peak()
  const { aiUnavailable } = pipeline

  quiet.disconnect()
  const hiss = new AudioBufferSourceNode(context, {
    buffer: context.createBuffer(1, 48_000, 48_000),
    loop: true,
  })
  let seed = 1
  const random = () => (seed = (seed * 16_807) % 2_147_483_647) / 2_147_483_647
  hiss.buffer!.getChannelData(0).forEach((_, at, samples) => (samples[at] = random() * 0.1 - 0.05))
  hiss.connect(microphone)
  hiss.start()
  await pipeline.update({ noise: 'off' })
  const noise = await voice.peak()
  await pipeline.update({ noise: 'ai', noiseStrength: 100 })
  await render(0.6)
  const suppressed = await voice.peak()
  pipeline.close()

  Object.assign(window, real)
  const hasty = new MicPipeline(settings)
  hasty.close()
  await hasty.setInput(track)
  return {
    open,
    loud,
    released,
    held,
    notSending,
    pitch,
    echo,
    denoised,
    mixed,
    noise,
    suppressed,
    aiUnavailable,
    troubles,
    reportsWhileOpen,
  }
}

test('the voice is heard when it should be, at its level and with its effect', async () => {
  const paths = ['features/call/audio/mic-pipeline.ts', 'features/call/audio/voice-fx.ts'] as [string, string]
  const measured = await modules.run(paths, speak)
  expect(measured).toMatchObject({
    open: 0.1,
    loud: 0.2,
    released: 0,
    held: 0.1,
    notSending: [0, 0],
    echo: 0,
    denoised: expect.closeTo(0.1, 1),
    mixed: expect.closeTo(0.13, 2),
    noise: 0.05,
    suppressed: 0,
    aiUnavailable: false,
    troubles: [],
  })
  expect(Math.abs(measured.pitch / 880 - 1)).toBeLessThan(0.03)
  expect(measured.reportsWhileOpen).toBeGreaterThan(4)
})
