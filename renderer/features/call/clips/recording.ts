import { type Box, fit } from './layout.ts'
import { PictureEncoder } from './picture-encoder.ts'
import { SoundEncoder } from './sound-encoder.ts'
import { clipStart, outdated, SECOND } from './timeline.ts'

const TICK_MS = 33
const LOOK_MS = 500
/** A picture that doesn't change is repeated only this often. */
const STILL_MS = 1000
const RECOVER_MS = 5000
/** A capture that has shown nothing for so long never will. */
const PATIENCE_MS = 3000

export interface Clip {
  blob: Blob
  seconds: number
  mime: string
}

/** What the page is asked for. */
export interface Needs {
  /** The next picture of the call, if it differs from the last one. */
  draw: () => void
  /** To look for new voices and videos. `drawn` tells whether the page draws at the moment. */
  look: (state: { drawn: boolean; seconds: number }) => void
}

/** The encoded last minute. Lives in a worker: the page has nothing to do while its own window is recorded. */
export class Recording {
  private readonly needs: Needs
  private pictures: PictureEncoder | null
  private sound: SoundEncoder | null = null
  private readonly canvas: OffscreenCanvas
  private readonly brush: OffscreenCanvasRenderingContext2D
  private readonly thumbnail = new OffscreenCanvas(32, 18).getContext('2d', { willReadFrequently: true })!

  private readonly startedAt = performance.now()
  private hasApp = false
  private appBlack = false
  private hidden = false
  /** The next picture to encode. */
  private waiting: VideoFrame | null = null
  private ticks = 0
  private lastLook = -Infinity
  private lastProbe = -Infinity
  private lastRecovery = -Infinity
  private lastPicture: number | null = null

  /** Rejects where the computer can't record. */
  static async open(needs: Needs, app: ReadableStream<VideoFrame> | null): Promise<Recording> {
    return new Recording(needs, await PictureEncoder.open(), app)
  }

  private constructor(needs: Needs, pictures: PictureEncoder, app: ReadableStream<VideoFrame> | null) {
    this.needs = needs
    this.pictures = pictures
    this.canvas = new OffscreenCanvas(pictures.format.width, pictures.format.height)
    this.brush = this.canvas.getContext('2d', { alpha: false })!
    if (app) void this.watchApp(app)
    // A page's own timers slow down while its window is out of sight; a worker's don't.
    setInterval(() => this.tick(performance.now()), TICK_MS)
  }

  get size(): { width: number; height: number } {
    return this.canvas
  }

  private get showsApp(): boolean {
    return this.hasApp && !this.hidden && !this.appBlack
  }

  private async watchApp(frames: ReadableStream<VideoFrame>): Promise<void> {
    this.hasApp = true
    const reader = frames.getReader()
    for (;;) {
      const { done, value: frame } = await reader.read()
      if (done) break
      if (!this.hidden) this.checkApp(frame)
      if (this.showsApp) this.take(frame)
      else frame.close()
    }
    this.hasApp = false
  }

  /** A capture that turns black, as that of a protected window does, is no use. */
  private checkApp(frame: VideoFrame): void {
    const now = performance.now()
    if (now - this.lastProbe < LOOK_MS) return
    this.lastProbe = now
    const { width, height } = this.thumbnail.canvas
    this.thumbnail.drawImage(frame, 0, 0, width, height)
    const { data } = this.thumbnail.getImageData(0, 0, width, height)
    this.appBlack = data.every((value, at) => at % 4 === 3 || value < 12)
  }

  private take(frame: VideoFrame): void {
    this.waiting?.close()
    this.waiting = frame
  }

  /** A picture that the page has drawn. */
  setPicture(frame: VideoFrame): void {
    if (this.showsApp) frame.close()
    else this.take(frame)
  }

  setHidden(hidden: boolean): void {
    // A capture that was off shows black for a moment.
    if (this.hidden && !hidden) this.appBlack = true
    this.hidden = hidden
    this.lastProbe = -Infinity
  }

  async setSound(sound: ReadableStream<AudioData>): Promise<void> {
    const encoder = await SoundEncoder.open()
    this.sound = encoder
    const reader = sound.getReader()
    for (;;) {
      const { done, value } = await reader.read()
      if (done) break
      encoder?.encode(value)
      value.close()
    }
    encoder?.close()
    if (this.sound === encoder) this.sound = null
  }

  private tick(now: number): void {
    const { pictures } = this
    if (!pictures || pictures.ended) return this.recover(now)
    if (now - this.lastLook > LOOK_MS) {
      this.lastLook = now
      this.lookAround(now, pictures)
    }
    // Out of sight, and where the processor has to encode, half the pictures must do.
    const half = this.hidden || !pictures.format.hardware
    if ((half && ++this.ticks % 2) || pictures.busy || this.brush.isContextLost()) return
    const still = this.lastPicture !== null && now - this.lastPicture >= STILL_MS
    if (this.waiting || still) this.encode(pictures, now)
    if (!this.showsApp) this.needs.draw()
  }

  private encode(pictures: PictureEncoder, now: number): void {
    if (this.waiting) {
      const { displayWidth, displayHeight } = this.waiting
      const whole: Box = { x: 0, y: 0, w: this.canvas.width, h: this.canvas.height }
      const { x, y, w, h } = fit(displayWidth, displayHeight, whole, 'contain')
      this.brush.clearRect(0, 0, whole.w, whole.h)
      this.brush.drawImage(this.waiting, x, y, w, h)
      this.waiting.close()
      this.waiting = null
    }
    pictures.encode(this.canvas, now)
    this.lastPicture = now
  }

  private lookAround(now: number, { frames }: PictureEncoder): void {
    if (this.lastPicture === null && now - this.startedAt > PATIENCE_MS) this.appBlack = true
    frames.splice(0, outdated(frames))
    if (frames.length) this.sound?.forget(frames[0].at - SECOND)
    const seconds = frames.length < 2 ? 0 : Math.min(60, (frames.at(-1)!.at - frames[0].at) / SECOND)
    this.needs.look({ drawn: !this.showsApp, seconds })
  }

  private recover(now: number): void {
    if (now - this.lastRecovery < RECOVER_MS) return
    this.lastRecovery = now
    this.pictures = null
    PictureEncoder.open().then(
      (pictures) => {
        this.pictures = pictures
        Object.assign(this.canvas, { width: pictures.format.width, height: pictures.format.height })
      },
      (error: unknown) => console.warn('Clipe (vídeo):', error),
    )
  }

  /** The last minute as a file; fails with a text for the user. */
  async makeClip(): Promise<Clip> {
    const { pictures, sound } = this
    if (!pictures || pictures.ended) throw new Error('O gravador de clipes não está ativo')
    // A still picture may be a second old, and the clip would end before the last word.
    if (this.lastPicture !== null && !pictures.busy) this.encode(pictures, performance.now())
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
}
