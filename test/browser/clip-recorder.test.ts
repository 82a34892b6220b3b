import type * as Media from 'mediabunny'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Recorder from '../../renderer/features/call/clips/recorder.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

/** A call of one person whose camera turns from red to blue in the moment in which a tone begins. */
async function recordTurn({ ClipRecorder }: typeof Recorder, media: typeof Media) {
  const sleep = (ms: number) => new Promise((next) => setTimeout(next, ms))
  const canvas = document.createElement('canvas')
  canvas.width = 640
  canvas.height = 360
  const paint = canvas.getContext('2d')!
  let color = '#f00'
  // A canvas gives a frame only when it was painted.
  setInterval(() => {
    paint.fillStyle = color
    paint.fillRect(0, 0, 640, 360)
  }, 30)
  const context = new AudioContext()
  const voice = context.createMediaStreamDestination()
  const tone = new OscillatorNode(context, { frequency: 440 })
  const volume = new GainNode(context, { gain: 0 })
  tone.connect(volume).connect(voice)
  tone.start()
  const publish = (source: string, stream: MediaStream) => [
    source,
    { source, isMuted: false, track: { mediaStreamTrack: stream.getTracks()[0] } },
  ]
  const room = {
    localParticipant: {
      identity: '1',
      trackPublications: new Map([
        publish('camera', canvas.captureStream(30)),
        publish('microphone', voice.stream),
      ] as never),
    },
    remoteParticipants: new Map(),
  }
  const recorder = new ClipRecorder(room as never, null)
  await recorder.start()
  const early = await recorder.makeClip().catch((error: Error) => error.message)
  await sleep(2000)
  color = '#00f'
  volume.gain.value = 0.5
  await sleep(2000)
  const clip = await recorder.makeClip()
  recorder.stop()

  const samples = (await context.decodeAudioData(await clip.blob.arrayBuffer())).getChannelData(0)
  const loud = samples.findIndex((sample) => Math.abs(sample) > 0.1) / context.sampleRate
  // From the middle one of the last second's samples: a single peak overshoots where a busy machine dropped a piece.
  const sizes = samples.slice(-context.sampleRate).map(Math.abs).sort()
  const level = sizes[sizes.length / 2]! * Math.SQRT2
  // A video element may still draw its former picture after it has told that it is at the new place.
  const file = new media.Input({ source: new media.BlobSource(clip.blob), formats: [media.MP4] })
  const pictures = new media.CanvasSink((await file.getPrimaryVideoTrack())!)
  const at = async (time: number) => {
    paint.drawImage((await pictures.getCanvas(time))!.canvas, 0, 0, 640, 360)
    const [red, , blue] = paint.getImageData(320, 100, 1, 1).data
    return red! > blue! ? 'red' : 'blue'
  }
  const colors = [await at(1), await at(loud - 0.3), await at(loud + 0.3)]
  const video = document.createElement('video')
  video.src = URL.createObjectURL(clip.blob)
  await new Promise((next) => video.addEventListener('loadeddata', next, { once: true }))
  const { duration, videoWidth, videoHeight } = video
  const left = document.querySelectorAll('video').length
  return {
    early,
    seconds: clip.seconds,
    size: clip.blob.size,
    type: clip.blob.type,
    duration,
    videoWidth,
    videoHeight,
    level,
    loud,
    colors,
    left,
  }
}

test('a clip has the length, picture and sound of what was recorded, in step', async () => {
  const clip = await modules.run<[typeof Recorder, typeof Media], Awaited<ReturnType<typeof recordTurn>>>(
    ['features/call/clips/recorder.ts', '@id/mediabunny'],
    recordTurn,
  )
  expect(clip.early).toBe('Ainda não há nada gravado. Espere alguns segundos.')
  expect(clip).toMatchObject({ type: 'video/mp4', videoWidth: 1280, videoHeight: 720 })
  // Whoever waits four seconds on a busy machine waits longer.
  expect(clip.duration).toBeGreaterThan(3.5)
  expect(Math.abs(clip.duration - clip.seconds)).toBeLessThan(0.6)
  expect(clip.size).toBeGreaterThan(20_000)
  expect(clip.size).toBeLessThan(4_000_000)
  expect(clip.level).toBeCloseTo(0.5, 1)
  expect(clip.colors).toEqual(['red', 'red', 'blue'])
  expect(clip.left).toBe(0)
})
