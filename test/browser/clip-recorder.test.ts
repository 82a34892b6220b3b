import type * as Media from 'mediabunny'
import { afterEach, beforeEach, expect, test } from 'vitest'
import type * as Recorder from '../../renderer/features/call/clips/recorder.ts'
import type * as Recordings from '../../renderer/features/call/clips/recording.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeEach(async () => {
  modules = await openModules()
  await modules.page.evaluate(`window.readClip = ${String(readClip)}`)
})
afterEach(() => modules?.close())

/** Runs in the page. The sound is read as players do: one piece after the other, whatever their times say. */
async function readClip(media: typeof Media, blob: Blob) {
  const file = new media.Input({ source: new media.BlobSource(blob), formats: [media.MP4] })
  const pictures = new media.CanvasSink((await file.getPrimaryVideoTrack())!, { width: 32 })
  const paint = new OffscreenCanvas(32, 18).getContext('2d')!
  const hasSound = (await file.getPrimaryAudioTrack()) !== null
  const decoder = new OfflineAudioContext(1, 1, 48_000)
  const sound = hasSound ? await decoder.decodeAudioData(await blob.arrayBuffer()) : null
  return {
    samples: sound?.getChannelData(0) ?? new Float32Array(),
    colorAt: async (seconds: number) => {
      paint.drawImage((await pictures.getCanvas(seconds))!.canvas, 0, 0)
      const [red, , blue] = paint.getImageData(16, 5, 1, 1).data
      return red! > 200 ? 'red' : blue! > 200 ? 'blue' : 'other'
    },
  }
}

/** Four seconds by the test's clock. At 3 s the picture turns from red to blue and a tone begins. */
async function recordTurn({ Recording }: typeof Recordings, media: typeof Media) {
  const STEP_MS = 20
  const STEP_FRAMES = 960
  let now = 0
  let tick = () => {}
  let draws = 0
  performance.now = () => now
  Object.assign(window, { setInterval: (work: () => void) => void (tick = work) })
  const recording = await Recording.open({ draw: () => draws++, look: () => {} })
  const early = await recording.makeClip().catch((error: Error) => error.message)

  const line = new TransformStream<AudioData, AudioData>()
  const speaker = line.writable.getWriter()
  void recording.setSound(line.readable)
  const paint = new OffscreenCanvas(64, 36).getContext('2d')!
  const next = () => new Promise((done) => setTimeout(done))
  for (let played = 0; now <= 4000; now += STEP_MS) {
    const hasTurned = now >= 3000
    if (now % 200 === 0) {
      paint.fillStyle = hasTurned ? '#00f' : '#f00'
      paint.fillRect(0, 0, 64, 36)
      recording.setPicture(new VideoFrame(paint.canvas, { timestamp: 0 }))
      // The next picture is asked for once the encoder has taken this one.
      const before = draws
      for (tick(); draws === before; tick()) await next()
    }
    // The machine stalls for a second, and the sound's clock with it.
    if (now >= 1000 && now < 2000) continue
    const data = new Float32Array(STEP_FRAMES).map((_, at) =>
      hasTurned ? 0.5 * Math.sin(((played + at) / 48_000) * 440 * 2 * Math.PI) : 0,
    )
    const form = {
      format: 'f32',
      sampleRate: 48_000,
      numberOfChannels: 1,
      numberOfFrames: STEP_FRAMES,
    } as const
    await speaker.write(new AudioData({ ...form, data, timestamp: (played / 48) * 1000 }))
    await next()
    played += STEP_FRAMES
  }
  const { blob, seconds } = await recording.makeClip()

  const { samples, colorAt } = await readClip(media, blob)
  const video = document.createElement('video')
  video.src = URL.createObjectURL(blob)
  await new Promise((loaded) => video.addEventListener('loadeddata', loaded, { once: true }))
  return {
    early,
    type: blob.type,
    seconds,
    duration: video.duration,
    size: [video.videoWidth, video.videoHeight],
    toneBegins: samples.findIndex((sample) => Math.abs(sample) > 0.1) / 48_000,
    level: Math.max(...samples.subarray(3.5 * 48_000, 3.6 * 48_000)),
    colors: [await colorAt(0.1), await colorAt(2.95), await colorAt(3.05)],
  }
}

test('a clip has the length, picture and sound of what was recorded, in step also after a stall', async () => {
  expect(await modules.run(['features/call/clips/recording.ts', '@id/mediabunny'], recordTurn)).toEqual({
    early: 'Ainda não há nada gravado. Espere alguns segundos.',
    type: 'video/mp4',
    seconds: 4,
    duration: expect.closeTo(4.05, 1),
    size: [64, 36],
    toneBegins: expect.closeTo(3, 1),
    level: expect.closeTo(0.5, 1),
    colors: ['red', 'red', 'blue'],
  })
})

/** A wide red window becomes a narrow blue one after 20 s. Ends with the first clip that has the new shape. */
async function recordResize({ Recording }: typeof Recordings, media: typeof Media) {
  const STEP_MS = 600
  let now = 0
  let tick = () => {}
  performance.now = () => now
  Object.assign(window, { setInterval: (work: () => void) => void (tick = work) })
  const recording = await Recording.open({ draw: () => {}, look: () => {} })
  const line = new TransformStream<VideoFrame, VideoFrame>()
  const screen = line.writable.getWriter()
  void recording.setApp(line.readable)
  const clips: { width: number; seconds: number; color: string }[] = []
  for (; clips.at(-1)?.width !== 36; now += STEP_MS) {
    const isNarrow = now > 20_000
    const paint = new OffscreenCanvas(isNarrow ? 36 : 64, isNarrow ? 64 : 36).getContext('2d')!
    paint.fillStyle = isNarrow ? '#00f' : '#f00'
    paint.fillRect(0, 0, 64, 64)
    await screen.write(new VideoFrame(paint.canvas, { timestamp: now * 1000 }))
    await new Promise((next) => setTimeout(next))
    tick()
    if (!now || now % 6000) continue
    const clip = await recording.makeClip()
    const file = new media.Input({ source: new media.BlobSource(clip.blob), formats: [media.MP4] })
    const { displayWidth: width } = (await file.getPrimaryVideoTrack())!
    const { colorAt } = await readClip(media, clip.blob)
    clips.push({ width, seconds: clip.seconds, color: await colorAt(0.1) })
  }
  return clips.slice(-2)
}

test('after the window has changed its shape, clips stay whole and soon have the new one', async () => {
  const whole = expect.toSatisfy((seconds) => seconds >= 60)
  expect(await modules.run(['features/call/clips/recording.ts', '@id/mediabunny'], recordResize)).toEqual([
    { width: 64, seconds: whole, color: 'red' },
    { width: 36, seconds: whole, color: 'blue' },
  ])
})

/** A call of one person with a blue camera and a steady tone. Ends once a clip has both. */
async function recordCall({ ClipRecorder }: typeof Recorder, media: typeof Media) {
  const paint = document.createElement('canvas').getContext('2d')!
  paint.fillStyle = '#00f'
  // A canvas gives a frame only when it was painted.
  setInterval(() => paint.fillRect(0, 0, 300, 150), 100)
  const context = new AudioContext()
  const voice = context.createMediaStreamDestination()
  const tone = new OscillatorNode(context)
  tone.connect(voice)
  tone.start()
  const publish = (source: string, stream: MediaStream) =>
    [
      source,
      { source, isMuted: false, isEnabled: true, track: { mediaStreamTrack: stream.getTracks()[0] } },
    ] as const
  const trackPublications = new Map([
    publish('camera', paint.canvas.captureStream()),
    publish('microphone', voice.stream),
  ])
  const room = { localParticipant: { identity: '1', trackPublications }, remoteParticipants: new Map() }
  const recorder = new ClipRecorder(room as never)
  await recorder.start()
  for (let hasBoth = false; !hasBoth;) {
    await new Promise((next) => setTimeout(next, 500))
    const clip = await recorder.makeClip().catch(() => null)
    if (!clip) continue
    const { samples, colorAt } = await readClip(media, clip.blob)
    hasBoth = samples.some((sample) => sample > 0.5) && (await colorAt(clip.seconds + 1)) === 'blue'
  }
  recorder.stop()
  return document.querySelectorAll('video').length
}

test('the cameras and voices of a call get into the clip, and no video is left playing', async () => {
  expect(await modules.run(['features/call/clips/recorder.ts', '@id/mediabunny'], recordCall)).toBe(0)
})
