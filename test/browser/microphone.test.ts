import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Pipeline from '../../renderer/features/call/audio/mic-pipeline.ts'
import type * as Effects from '../../renderer/features/call/audio/voice-fx.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

/** Sends a tone of 0.1 (peak) through the pipeline and measures what the call would get. */
async function speak({ MicPipeline }: typeof Pipeline, { voiceFxActions }: typeof Effects) {
  const context = new AudioContext({ sampleRate: 48_000 })
  /** By the clock of the sound, which falls behind on a busy machine. */
  const sleep = async (ms: number) => {
    const end = context.currentTime + ms / 1000
    while (context.currentTime < end) await new Promise((next) => setTimeout(next, 20))
  }
  const tone = new OscillatorNode(context, { frequency: 440 })
  const quiet = new GainNode(context, { gain: 0.1 })
  const microphone = new MediaStreamAudioDestinationNode(context, { channelCount: 1 })
  tone.connect(quiet).connect(microphone)
  tone.start()
  const [track] = microphone.stream.getAudioTracks()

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
  await pipeline.setInput(track!)

  const listen = (heard: MediaStreamTrack) => {
    const probe = new AnalyserNode(context, { fftSize: 4096 })
    context.createMediaStreamSource(new MediaStream([heard])).connect(probe)
    const samples = new Float32Array(4096)
    return {
      peak: async () => {
        await sleep(400)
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
  hiss.buffer!.getChannelData(0).forEach((_, at, samples) => (samples[at] = Math.random() * 0.1 - 0.05))
  hiss.connect(microphone)
  hiss.start()
  await pipeline.update({ noise: 'off' })
  const noise = await voice.peak()
  await pipeline.update({ noise: 'ai', noiseStrength: 100 })
  await sleep(600)
  const suppressed = await voice.peak()
  pipeline.close()

  const hasty = new MicPipeline(settings)
  hasty.close()
  await hasty.setInput(track!)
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
    reports,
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
  expect(measured.reports).toBeGreaterThan(40)
})
