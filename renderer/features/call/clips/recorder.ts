import type { Room } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { type Actor, clear, drawCall, drawVideo, nameOf } from './paint.ts'
import { HEIGHT, WIDTH } from './layout.ts'
import { PictureEncoder } from './picture-encoder.ts'
import { type Figure, readScene } from './scene.ts'
import { SoundRecorder } from './sound-recorder.ts'
import { clipStart, outdated, SECOND } from './timeline.ts'

const TICK_MS = 33
const LOOK_MS = 500
/** A picture that doesn't change is repeated only this often. */
const STILL_MS = 1000
const RECOVER_MS = 5000
/** Longer than any clip. */
const SILENCE_MS = 66_000
const EXTRA = 'extra'

export interface Clip {
  blob: Blob
  seconds: number
  mime: string
}

function play(stream: MediaStream): HTMLVideoElement {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = stream
  video.play().catch(() => {})
  return video
}

const framesOf = (video: HTMLVideoElement) => video.getVideoPlaybackQuality().totalVideoFrames

/** Keeps the last minute of the application's window, or of the call where the window can't be seen. */
export class ClipRecorder {
  private room: Room | null
  private readonly capture: MediaStream | null
  private readonly app: HTMLVideoElement | null
  private readonly holder = document.createElement('div')
  private readonly canvas = new OffscreenCanvas(WIDTH, HEIGHT)
  private readonly brush = this.canvas.getContext('2d', { alpha: false })!
  private readonly thumbnail = new OffscreenCanvas(32, 18).getContext('2d', { willReadFrequently: true })!

  private pictures: PictureEncoder | null = null
  private sound: SoundRecorder | null = null
  private extra: MediaStreamTrack | null = null
  private lastSound = 0
  private actors: Actor[] = []

  private ticker: Worker | null = null
  private ticks = 0
  private lastLook = -Infinity
  private lastRecovery = -Infinity
  private lastPicture = -Infinity
  /** What the last picture showed. */
  private shown = ''
  private stopped = false
  private hidden = false
  private appBlack = false
  private checkedFrames = -1

  constructor(room: Room | null, capture: MediaStream | null) {
    this.room = room
    this.capture = capture
    this.holder.style.cssText =
      'position:fixed;left:-10px;top:-10px;width:2px;height:2px;overflow:hidden;opacity:0;pointer-events:none'
    this.app = capture && play(capture)
    if (this.app) this.holder.append(this.app)
    document.body.append(this.holder)
  }

  get recordsApp(): boolean {
    return Boolean(this.app)
  }

  /** Rejects where the computer can't record. */
  async start(): Promise<void> {
    await this.openPictures()
    if (this.stopped) return
    this.ticker = new Worker(new URL('./ticker.worker.ts', import.meta.url), { type: 'module' })
    this.ticker.onmessage = () => this.tick(performance.now())
    this.ticker.postMessage(TICK_MS)
  }

  private async openPictures(): Promise<void> {
    const pictures = await PictureEncoder.open()
    if (this.stopped) return pictures.close()
    this.pictures = pictures
    this.canvas.width = pictures.format.width
    this.canvas.height = pictures.format.height
    this.shown = ''
  }

  setRoom(room: Room | null): void {
    this.room = room
    this.lastLook = -Infinity
  }

  setHidden(hidden: boolean): void {
    if (hidden === this.hidden) return
    this.hidden = hidden
    for (const track of this.capture?.getVideoTracks() ?? []) track.enabled = !hidden
    // A capture that was off shows black for a moment.
    if (!hidden) this.appBlack = true
    this.checkedFrames = -1
    this.lastLook = -Infinity
  }

  /** Adds one more track, for example a sound that is being played; the next one takes its place. */
  mixExtra(track: MediaStreamTrack): void {
    this.extra = track
    this.lastLook = -Infinity
  }

  get bufferedSeconds(): number {
    const frames = this.pictures?.frames ?? []
    return frames.length < 2 ? 0 : Math.min(60, (frames.at(-1)!.at - frames[0].at) / SECOND)
  }

  private get showsApp(): boolean {
    return Boolean(this.app?.videoWidth) && !this.hidden && !this.appBlack
  }

  private tick(now: number): void {
    if (this.stopped) return
    if (!this.pictures || this.pictures.ended) return this.recover(now)
    if (now - this.lastLook > LOOK_MS) {
      this.lastLook = now
      this.lookAround(now)
    }
    this.ticks++
    // Out of sight, and where the processor has to encode, half the pictures must do.
    const half = this.hidden || !this.pictures.format.hardware
    if ((half && this.ticks % 2) || this.pictures.busy || this.brush.isContextLost()) return
    const showing = this.describe()
    if (showing === this.shown && now - this.lastPicture < STILL_MS) return
    this.shown = showing
    this.takePicture(now)
  }

  private takePicture(now: number): void {
    this.lastPicture = now
    clear(this.brush)
    if (this.showsApp) drawVideo(this.brush, this.app!, { x: 0, y: 0, w: WIDTH, h: HEIGHT }, 'contain')
    else drawCall(this.brush, this.actors)
    this.pictures!.encode(this.canvas, now)
  }

  /** Differs whenever the next picture would. */
  private describe(): string {
    if (this.showsApp) return `app ${framesOf(this.app!)}`
    const { speaking } = useCall.getState()
    // The frames of a page that is out of sight are not always counted.
    const changing = (video: HTMLVideoElement) => (this.hidden ? this.ticks : framesOf(video))
    return this.actors
      .map(({ key, userId, video }) =>
        [key, nameOf(userId), Boolean(speaking[userId]), video && changing(video)].join(),
      )
      .join(';')
  }

  private recover(now: number): void {
    if (now - this.lastRecovery < RECOVER_MS) return
    this.lastRecovery = now
    this.pictures = null
    this.openPictures().catch((error: unknown) => console.warn('Clipe (vídeo):', error))
  }

  private lookAround(now: number): void {
    this.checkApp()
    const { figures, sounds } = readScene(this.room)
    this.actors = this.castOf(figures)
    if (this.extra?.readyState === 'live') sounds.set(EXTRA, this.extra)
    this.listen(sounds, now)

    const { frames } = this.pictures!
    frames.splice(0, outdated(frames))
    if (!this.sound) return
    const oldest = (frames[0]?.at ?? 0) - SECOND
    const { frames: heard } = this.sound
    const kept = heard.findIndex(({ at }) => at >= oldest)
    heard.splice(0, Math.max(0, kept))
  }

  /** A capture that turns black, as protected windows do, is no use. */
  private checkApp(): void {
    if (!this.app?.videoWidth || this.hidden) return
    const frames = framesOf(this.app)
    if (frames === this.checkedFrames) return
    this.checkedFrames = frames
    const { width, height } = this.thumbnail.canvas
    this.thumbnail.drawImage(this.app, 0, 0, width, height)
    const { data } = this.thumbnail.getImageData(0, 0, width, height)
    this.appBlack = data.every((value, at) => at % 4 === 3 || value < 12)
  }

  /** Plays the videos of the figures, unless the window is shown instead of them. */
  private castOf(figures: readonly Figure[]): Actor[] {
    const before = new Map(this.actors.map((actor) => [actor.key, actor]))
    const actors = figures.map((figure): Actor => {
      const { key, track } = figure
      if (!track || this.showsApp) return figure
      const known = before.get(key)
      if (known?.video && known.track === track) return { ...figure, video: known.video }
      const video = play(new MediaStream([track]))
      this.holder.append(video)
      return { ...figure, video }
    })
    const used = new Set(actors.map(({ video }) => video))
    for (const { video } of this.actors) if (video && !used.has(video)) remove(video)
    return actors
  }

  private listen(tracks: ReadonlyMap<string, MediaStreamTrack>, now: number): void {
    if (tracks.size) {
      this.lastSound = now
      this.sound ??= new SoundRecorder()
    } else if (this.sound && now - this.lastSound > SILENCE_MS) {
      this.sound.close()
      this.sound = null
    }
    this.sound?.setTracks(tracks)
  }

  /** The last minute as a file; fails with a text for the user. */
  async makeClip(): Promise<Clip> {
    const { pictures, sound } = this
    if (!pictures || pictures.ended) throw new Error('O gravador de clipes não está ativo')
    // A still picture may be a second old, and the clip would end before the last word.
    if (pictures.frames.length && !pictures.busy) this.takePicture(performance.now())
    await Promise.all([pictures.flush(), sound?.flush()])
    const frames = [...pictures.frames]
    if (frames.length < 2 || !pictures.decoder)
      throw new Error('Ainda não há nada gravado. Espere alguns segundos.')
    const start = clipStart(frames)
    if (start < 0) throw new Error('Ainda não há nada gravado.')
    const shown = frames.slice(start)
    const from = shown[0].at
    const until = shown.at(-1)!.at
    const heard = sound?.frames.filter(({ at }) => at >= from && at <= until + SECOND / 5) ?? []
    const { writeMp4 } = await import('./mp4.ts')
    const blob = await writeMp4(
      { kind: pictures.format.kind, frames: shown, decoder: pictures.decoder },
      sound?.decoder && heard.length ? { kind: sound.kind, frames: heard, decoder: sound.decoder } : null,
    )
    return { blob, seconds: Math.round((until - from) / SECOND), mime: blob.type }
  }

  stop(): void {
    this.stopped = true
    this.ticker?.terminate()
    this.pictures?.close()
    this.sound?.close()
    for (const { video } of this.actors) if (video) remove(video)
    if (this.app) remove(this.app)
    for (const track of this.capture?.getTracks() ?? []) track.stop()
    this.holder.remove()
  }
}

function remove(video: HTMLVideoElement): void {
  video.srcObject = null
  video.remove()
}
