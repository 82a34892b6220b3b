import { type Format, largestFormat, PictureEncoder } from './picture-encoder.ts'
import { SoundEncoder } from './sound-encoder.ts'
import { clipStart, outdated, SECOND } from './timeline.ts'

const LOOK_MS = 500
/** A picture that doesn't change is repeated only this often. */
const STILL_MS = 1000
const TICK_MS = 33
const REOPEN_MS = 5000
/** A capture that has shown nothing for so long never will. */
const PATIENCE_MS = 3000
const WHOLE_CLIP = 60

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

const secondsOf = ({ frames }: PictureEncoder) =>
  frames.length < 2 ? 0 : Math.min(WHOLE_CLIP, (frames.at(-1)!.at - frames[0].at) / SECOND)

/** The encoded last minute. Lives in a worker: the page has nothing to do while its own window is recorded. */
export class Recording {
  private readonly needs: Needs
  /** The size for pictures that the page draws. */
  readonly size: Format
  /**
   * Clips are made by the first one. After the window has changed its shape, a second one encodes the same pictures, and
   * takes over once it holds a whole clip: a video has one size from beginning to end.
   */
  private encoders: PictureEncoder[] = []
  private openedAt = -Infinity
  private sound: SoundEncoder | null = null
  private readonly thumbnail = new OffscreenCanvas(32, 18).getContext('2d', { willReadFrequently: true })!

  private app: ReadableStreamDefaultReader<VideoFrame> | null = null
  private appSince = 0
  private appBlack = false
  private lastProbe = -Infinity
  /** The newest picture, and whether it has yet to be encoded. */
  private picture: VideoFrame | null = null
  private isNew = false
  private timer: ReturnType<typeof setInterval> | undefined
  private lastLook = -Infinity
  private lastPicture = -Infinity

  /** Rejects where the computer can't record. */
  static async open(needs: Needs): Promise<Recording> {
    return new Recording(needs, await largestFormat())
  }

  private constructor(needs: Needs, size: Format) {
    this.needs = needs
    this.size = size
    this.setPace(0)
  }

  /** Looks for something new only every so many milliseconds. */
  setPace(pace: number): void {
    clearInterval(this.timer)
    // Where the processor has to encode, half the pictures must do.
    const fastest = this.size.hardware ? TICK_MS : 2 * TICK_MS
    // A page's own timers slow down while its window is out of sight; a worker's don't.
    this.timer = setInterval(() => this.tick(performance.now()), Math.max(pace, fastest))
  }

  private get showsApp(): boolean {
    return this.app !== null && !this.appBlack
  }

  /** Shows the application's window for as long as there are frames of it. */
  async setApp(frames: ReadableStream<VideoFrame>): Promise<void> {
    const reader = frames.getReader()
    this.app = reader
    this.appSince = performance.now()
    this.appBlack = false
    this.lastProbe = -Infinity
    for (;;) {
      const { done, value: frame } = await reader.read()
      if (done) break
      this.checkApp(frame)
      if (this.showsApp) this.take(frame)
      else frame.close()
    }
    if (this.app === reader) this.app = null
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
    this.picture?.close()
    this.picture = frame
    this.isNew = true
  }

  /** A picture that the page has drawn. */
  setPicture(frame: VideoFrame): void {
    if (this.showsApp) frame.close()
    else this.take(frame)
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
    if (now - this.lastLook > LOOK_MS) {
      this.lastLook = now
      this.lookAround(now)
    }
    if (this.picture && now - this.openedAt >= REOPEN_MS) this.followShape(this.picture, now)
    const running = this.encoders.filter(({ ended }) => !ended)
    if ((this.picture && !running.length) || running.some(({ busy }) => busy)) return
    if (this.isNew || now - this.lastPicture >= STILL_MS) this.encode(now)
    if (!this.showsApp) this.needs.draw()
  }

  private encode(now: number): void {
    if (!this.picture) return
    for (const encoder of this.encoders) if (!encoder.ended) encoder.encode(this.picture, now)
    this.isNew = false
    this.lastPicture = now
  }

  /** Opens the first encoder, one in place of an ended one, and one for the window's new shape. */
  private followShape(picture: VideoFrame, now: number): void {
    const [first, second] = this.encoders.filter(({ ended }) => !ended)
    if (second && first.suits(picture)) this.keep([first])
    else if (second && secondsOf(second) === WHOLE_CLIP) this.keep([second])
    else if (!first || (this.showsApp && !(second ?? first).suits(picture))) {
      this.openedAt = now
      PictureEncoder.open({ width: picture.displayWidth, height: picture.displayHeight }).then(
        (opened) => this.keep(first ? [first, opened] : [opened]),
        (error: unknown) => console.warn('Clipe (vídeo):', error),
      )
    }
  }

  private keep(encoders: PictureEncoder[]): void {
    for (const encoder of this.encoders) if (!encoders.includes(encoder)) encoder.close()
    this.encoders = encoders
  }

  private lookAround(now: number): void {
    if (this.lastProbe < this.appSince && now - this.appSince > PATIENCE_MS) this.appBlack = true
    for (const { frames } of this.encoders) frames.splice(0, outdated(frames))
    const [first] = this.encoders
    if (first?.frames.length) this.sound?.forget(first.frames[0].at - SECOND)
    this.needs.look({ drawn: !this.showsApp, seconds: first ? secondsOf(first) : 0 })
  }

  /** The last minute as a file; fails with a text for the user. */
  async makeClip(): Promise<Clip> {
    const { sound } = this
    const [pictures] = this.encoders
    if (pictures?.ended) throw new Error('O gravador de clipes não está ativo')
    // A still picture may be a second old, and the clip would end before the last word.
    if (pictures && !pictures.busy) this.encode(performance.now())
    await Promise.all([pictures?.flush(), sound?.flush()])
    const frames = [...(pictures?.frames ?? [])]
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
