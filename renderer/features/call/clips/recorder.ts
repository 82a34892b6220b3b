import type { Room } from 'livekit-client'
import { nameInCall } from '#core/call/person-in-call.ts'
import { useCall } from '#core/call/store.ts'
import { HEIGHT, WIDTH } from './layout.ts'
import { type Actor, drawCall } from './paint.ts'
import { RecordingThread } from './recording-thread.ts'
import type { Clip } from './recording.ts'
import { type Figure, readScene } from './scene.ts'
import { SoundMix } from './sound-mix.ts'

// Not in the DOM library yet.
declare const MediaStreamTrackProcessor: new (init: { track: MediaStreamTrack }) => {
  readable: ReadableStream<VideoFrame>
}

/** Longer than any clip. */
const SILENCE_MS = 66_000
/** How often something new is looked for while nobody sees the window: in a call, and without one. */
const UNSEEN_MS = { call: 66, alone: 5000 }

function play(track: MediaStreamTrack): HTMLVideoElement {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = new MediaStream([track])
  video.play().catch(() => {})
  return video
}

function remove(video: HTMLVideoElement): void {
  video.srcObject = null
  video.remove()
}

/** Keeps the last minute of the application's window, or of the call where the window can't be seen. */
export class ClipRecorder {
  /** The seconds that a clip would have. */
  bufferedSeconds = 0
  private room: Room | null
  private capture: MediaStreamTrack | null = null
  private unseen = false
  private readonly thread = new RecordingThread()
  private readonly canvas = new OffscreenCanvas(WIDTH, HEIGHT)
  private readonly brush = this.canvas.getContext('2d', { alpha: false })!
  private readonly holder = document.createElement('div')

  private mix: SoundMix | null = null
  private extra: MediaStreamTrack | null = null
  private lastSound = 0
  private actors: Actor[] = []
  /** What the last picture showed. */
  private shown = ''
  private drawn = false

  constructor(room: Room | null) {
    this.room = room
    this.holder.style.cssText =
      'position:fixed;left:-10px;top:-10px;width:2px;height:2px;overflow:hidden;opacity:0;pointer-events:none'
    document.body.append(this.holder)
  }

  /** Rejects where the computer can't record. */
  async start(): Promise<void> {
    const look = ({ drawn, seconds }: { drawn: boolean; seconds: number }) => {
      this.drawn = drawn
      this.bufferedSeconds = seconds
      this.lookAround()
    }
    Object.assign(this.canvas, await this.thread.start({ draw: () => this.draw(), look }))
  }

  makeClip = (): Promise<Clip> => this.thread.makeClip()

  setRoom(room: Room | null): void {
    this.room = room
    this.lookAround()
    this.setPace()
  }

  get hasCapture(): boolean {
    return this.capture !== null
  }

  /**
   * The application's window, while somebody may look at it. Chromium keeps the screen lit for as long as a window is
   * captured, so whatever takes its place ends the last one.
   */
  setCapture(capture: MediaStreamTrack | null): void {
    this.capture?.stop()
    this.capture = capture
    this.shown = ''
    if (capture) this.thread.setApp(new MediaStreamTrackProcessor({ track: capture }).readable)
  }

  setUnseen(unseen: boolean): void {
    this.unseen = unseen
    if (unseen) this.setCapture(null)
    this.setPace()
  }

  private setPace(): void {
    this.thread.setPace(this.unseen ? UNSEEN_MS[this.room ? 'call' : 'alone'] : 0)
  }

  /** Adds one more track, for example a sound that is being played; the next one takes its place. */
  mixExtra(track: MediaStreamTrack): void {
    this.extra = track
    this.lookAround()
  }

  private lookAround(): void {
    const { figures, sounds } = readScene(this.room)
    this.actors = this.castOf(figures)
    if (this.extra?.readyState === 'live') sounds.set('extra', this.extra)
    this.listen(sounds, performance.now())
  }

  /** Plays the videos of the figures, if they are to be drawn. */
  private castOf(figures: readonly Figure[]): Actor[] {
    const before = new Map(this.actors.map((actor) => [actor.key, actor]))
    const actors = figures.map((figure): Actor => {
      const { key, track } = figure
      if (!track || !this.drawn) return figure
      const known = before.get(key)
      if (known?.video && known.track === track) return { ...figure, video: known.video }
      const video = play(track)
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
      if (!this.mix) {
        this.mix = new SoundMix()
        this.thread.setSound(this.mix.sound)
      }
    } else if (this.mix && now - this.lastSound > SILENCE_MS) {
      this.mix.close()
      this.mix = null
    }
    this.mix?.setTracks(tracks)
  }

  private draw(): void {
    const showing = this.describe()
    if (showing === this.shown) return
    this.shown = showing
    drawCall(this.brush, this.actors)
    this.thread.setPicture(new VideoFrame(this.canvas, { timestamp: 0 }))
  }

  /** Differs whenever the next picture would. */
  private describe(): string {
    const { speaking } = useCall.getState()
    const people = this.actors.map(({ key, userId, video }) =>
      [
        key,
        nameInCall(userId),
        Boolean(speaking[userId]),
        video?.getVideoPlaybackQuality().totalVideoFrames,
      ].join(),
    )
    return `call ${people.join(';')}`
  }

  stop(): void {
    this.thread.close()
    this.mix?.close()
    for (const { video } of this.actors) if (video) remove(video)
    this.setCapture(null)
    this.holder.remove()
  }
}
